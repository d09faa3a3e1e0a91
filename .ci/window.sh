#!/bin/bash
# Runs the game in a real window beside another one: window.sh FOLDER COMMAND... Tells what is wrong, and fails then.
set -u
cd "$1"
shift
wrong=0
openbox --sm-disable >/dev/null 2>&1 &
manager=$!
game() { xdotool search --name '^Penalty$' | tail -1; }
size() { xdotool getwindowgeometry "$(game)" | sed -n 's/.*Geometry: //p'; }

while read -r line; do
    echo "$line"
    case $line in
        shot*playing.png*)
            # Alt+Tab, a key for the other window, and a click back into the middle of the goal
            echo "Something else" | xmessage -geometry 200x80+20+20 -file - >/dev/null 2>&1 &
            other=$!
            sleep 3
            xdotool key space
            xdotool mousemove --window "$(game)" 600 250 click 1
            kill $other
            ;;
        shot*paused.png*)
            before=$(size)
            xdotool key alt+Return
            sleep 2
            [ "$(size)" = 1280x720 ] || { echo "Alt+Enter does not fill the screen: $(size)"; wrong=1; }
            ;;
        shot*filled.png*)
            xdotool key F11
            sleep 1
            [ "$(size)" = "$before" ] || { echo "The window comes back as $(size) instead of $before"; wrong=1; }
            ;;
    esac
done < <("$@" 2>&1; echo "exit $?" >exit)
kill $manager
[ "$(cat exit)" = "exit 0" ] && [ $wrong -eq 0 ]
