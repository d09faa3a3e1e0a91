#!/bin/bash
# Plays in a real window beside another one: beside.sh FOLDER COMMAND... Looks away in the middle of a choice, clicks back onto the goal,
# fills the screen and comes back. Tells what is wrong, and fails then.
set -u
cd "$1"
shift
wrong=0
ask() { timeout 5 xdotool "$@" 2>&1; }
openbox --sm-disable >/dev/null 2>&1 &
manager=$!
timeout 240 "$@" >steps.txt 2>&1 &
game=$!
trap 'kill $manager $game 2>/dev/null' EXIT
taken() { for _ in $(seq 600); do [ -s "$1" ] && return 0; kill -0 $game 2>/dev/null || return 1; sleep 0.2; done; return 1; }
window() { ask search --onlyvisible --name '^Penalty$' | tail -1; }
size() { ask getwindowgeometry "$(window)" | sed -n 's/.*Geometry: //p'; }
# becomes WHAT SIZE: the window has that size within 10 s
becomes() {
    for _ in $(seq 20); do [ "$(size)" = "$2" ] && return; sleep 0.5; done
    echo "$1: the window is $(size) instead of $2"
    wrong=1
}

if taken playing.png; then
    # Alt+Tab, a key for the other window, and a click back into the middle of the goal
    echo "Something else" | xmessage -geometry 200x80+20+20 -file - >/dev/null 2>&1 &
    other=$!
    for _ in $(seq 50); do [ "$(ask getwindowfocus getwindowname)" != Penalty ] && break; sleep 0.2; done
    sleep 1
    ask key space
    ask mousemove --window "$(window)" 600 250 click 1
    kill $other
fi
if taken paused.png; then
    before=$(size)
    ask key alt+Return
    becomes "Alt+Enter" 1280x720
fi
if taken filled.png; then
    ask key F11
    becomes "F11" "$before"
fi
wait $game || { wrong=1; tail -3 steps.txt; }
exit $wrong
