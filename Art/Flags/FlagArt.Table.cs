namespace DuridaRuvir;

public static partial class FlagArt
{
    // A nation is one line. Layers: h v = stripes across or upright, C or C:share; bg; rect C x y w h; can C w h = canton; cross C width
    // [middle]; plus C size width [x y]; sal C width; disc C x y r [ry]; ring C x y r width; half; moon C x y r off bite [degrees]; star C
    // x y r [points turn]; stars C x y R n r [from to]; tri C x = from the hoist; dia C; poly C x y ..; mirror C x y .. = the right half;
    // line C width x y ..; saw C x depth n; chk C x y w h; uk w h. Arms become a disc.
    private const string Table = """
        AD Andorra: v 10069F,FEDD00,D50032|disc C77B34 15 10 2.6
        AE United Arab Emirates: h 00732F,FFF,000|can FF0000 8 20
        AF Afghanistan: v 000,D32011,007A36|disc FFF 15 10 3|disc D32011 15 10 1.6
        AG Antigua and Barbuda: bg CE1126|poly 000 0 0 30 0 15 20|star FCD116 15 8.6 4.6 16|poly 0072C6 6.4 8.6 23.6 8.6 15 20|poly FFF 9 12 21 12 15 20
        AL Albania: bg E41E20|mirror 000 15 6.6 16.2 4.4 18.4 4.6 17.2 6 16.8 7.6 21.4 5.8 20.4 7.6 21.2 9 20 9.6 20.4 11 18.4 11 17.4 12.2 18.4 14 16 13.6 15 16.2
        AM Armenia: h D90012,0033A0,F2A800
        AO Angola: h CC092F,000|star FFCB00 14.6 9.6 2|moon FFCB00 15 10 4.2 1.1 3.8 200
        AR Argentina: h 74ACDF,FFF,74ACDF|star F6B40E 15 10 2.9 16|disc F6B40E 15 10 1.9
        AT Austria: h ED2939,FFF,ED2939
        AU Australia: bg 00247D|uk 15 10|star FFF 7.5 15 2.6 7|star FFF 22.5 3.4 1.5 7|star FFF 19 8.6 1.5 7|star FFF 26 7.6 1.5 7|star FFF 22.5 16.4 1.5 7|star FFF 24 11 .9
        AZ Azerbaijan: h 0092BC,E4002B,00AF66|moon FFF 14.2 10 2.8 .9 2.3|star FFF 17 10 1.6 8
        BA Bosnia and Herzegovina: bg 002F6C|poly FECB00 10 0 27 0 27 18|star FFF 6.6 1 1.3|star FFF 10.2 4.6 1.3|star FFF 13.8 8.2 1.3|star FFF 17.4 11.8 1.3|star FFF 21 15.4 1.3|star FFF 24.6 19 1.3
        BB Barbados: v 00267F,FFC726,00267F|mirror 000 15 4.6 15.8 6.4 15.6 10 17.2 10 17.2 7 18.6 6.4 18.4 11.6 15.6 11.6 15.6 15.4
        BD Bangladesh: bg 006A4E|disc F42A41 13.5 10 6
        BE Belgium: v 000,FAE042,ED2939
        BF Burkina Faso: h EF2B2D,009E49|star FCD116 15 10 3.4
        BG Bulgaria: h FFF,00966E,D62612
        BH Bahrain: bg DA291C|saw FFF 8 4 5
        BI Burundi: bg CE1126|poly 1EB53A 0 0 15 10 0 20|poly 1EB53A 30 0 15 10 30 20|sal FFF 3|disc FFF 15 10 5|star CE1126 15 7.4 1.5 6|star CE1126 12.6 11.6 1.5 6|star CE1126 17.4 11.6 1.5 6
        BJ Benin: h FCD116,E8112D|can 008751 12 20
        BN Brunei: bg F7E017|poly FFF 0 1.4 30 13.4 30 17 0 7.4|poly 000 0 7.4 30 17 30 20.4 0 11|disc CF1126 15 10.4 3.2
        BO Bolivia: h D52B1E,F9E300,007934|disc C77B34 15 10 2.2
        BR Brazil: bg 009C3B|dia FFDF00|disc 002776 15 10 4.2|line FFF .8 11.2 9.2 13.4 8.7 16 9.2 18.7 11
        BS Bahamas: h 00778B,FFC72C,00778B|tri 000 13
        BT Bhutan: bg FF4E12|poly FFD520 0 0 30 0 0 20|poly FFF 5.4 16.4 8 12.6 12.4 11.4 15.4 7.4 20 7.4 24.4 3.4 24 7 20.4 10.2 17 10.2 13.6 14.2 9.4 14.2
        BW Botswana: bg 75AADB|rect FFF 0 7 30 6|rect 000 0 8 30 4
        BY Belarus: h C8313E:2,4AA657|can FFF 3.8 20|poly C8313E .6 0 1.9 3.3 3.2 0|poly C8313E 1.9 3.3 .6 6.7 1.9 10 3.2 6.7|poly C8313E 1.9 10 .6 13.3 1.9 16.7 3.2 13.3|poly C8313E 1.9 16.7 .6 20 3.2 20
        BZ Belize: bg 171696|rect D90F19 0 0 30 2.2|rect D90F19 0 17.8 30 2.2|disc FFF 15 10 6|ring 289400 15 10 5.2 .9|disc 6B8E4E 15 10 2.6
        CA Canada: v D80621,FFF:2,D80621|mirror D80621 15 3.4 16.3 6 18 5.2 17.3 9 19 7.4 19.5 8.5 21.4 8.2 20.7 10 21.6 10.7 18.3 13.2 18.7 14.5 15.4 14 15.4 16.8
        CD DR Congo: bg 007FFF|poly F7D618 0 14.4 22 0 30 0 30 5.6 8 20 0 20|poly CE1021 0 16 24.4 0 30 0 30 4 5.6 20 0 20|star F7D618 4.6 4.6 3.2
        CF Central African Republic: h 003082,FFF,289728,FFCE00|rect D21034 13 0 4 20|star FFCE00 4.4 2.5 2.1
        CG Congo: bg 009543|poly FBDE4A 0 20 20 0 30 0 30 20|poly DC241F 10 20 30 0 30 20
        CH Switzerland: bg D52B1E|plus FFF 12 4
        CI Ivory Coast: v F77F00,FFF,009E60
        CL Chile: h FFF,D52B1E|can 0039A6 10 10|star FFF 5 5 2.8
        CM Cameroon: v 007A5E,CE1126,FCD116|star FCD116 15 10 3
        CN China: bg EE1C25|star FFFF00 5 5 3|star FFFF00 10 2 1.1|star FFFF00 12 4 1.1|star FFFF00 12 7 1.1|star FFFF00 10 9 1.1
        CO Colombia: h FCD116:2,003893,CE1126
        CR Costa Rica: h 002B7F,FFF,CE1126:2,FFF,002B7F
        CU Cuba: h 002A8F,FFF,002A8F,FFF,002A8F|tri CF142B 15|star FFF 5 10 3
        CV Cape Verde: bg 003893|rect FFF 0 10 30 5|rect CF2027 0 11.6 30 1.8|stars F7D116 11.2 12.5 4.6 10 1
        CW Curacao: bg 002B7F|rect F9E814 0 12.5 30 2.5|star FFF 4 4 1.6|star FFF 7.6 7 2.2
        CY Cyprus: bg FFF|poly D57800 8.6 9 12.6 8.2 15.4 7.4 21.6 4.4 18.2 8.4 17.4 10 13.6 11.8 10 11.4|poly 4E5B31 10 13 12.4 15 15 15.4 17.6 15 20 13 17.8 16.2 15 16.8 12.2 16.2
        CZ Czechia: h FFF,D7141A|tri 11457E 15
        DE Germany: h 000,DD0000,FFCE00
        DJ Djibouti: h 6AB2E7,12AD2B|tri FFF 15|star D7141A 5 10 2.4
        DK Denmark: bg C8102E|cross FFF 3 11
        DM Dominica: bg 006B3F|rect FCD116 12 0 2 20|rect 000 14 0 2 20|rect FFF 16 0 2 20|rect FCD116 0 7 30 2|rect 000 0 9 30 2|rect FFF 0 11 30 2|disc D41C30 15 10 5|stars 4CB050 15 10 3.8 10 .8|disc 5B2A86 15 10 1.8
        DO Dominican Republic: bg FFF|rect 002D62 0 0 13 8|rect CE1126 17 0 13 8|rect CE1126 0 12 13 8|rect 002D62 17 12 13 8|disc 4E7F45 15 10 1.6
        DZ Algeria: v 006233,FFF|moon D21034 15 10 4.6 1.3 3.8|star D21034 17 10 2.3 5 -18
        EC Ecuador: h FFDD00:2,034EA2,ED1C24|disc C77B34 15 10 3
        EE Estonia: h 0072CE,000,FFF
        EG Egypt: h CE1126,FFF,000|disc C09300 15 10 2.3
        EN England: bg FFF|cross CE1124 4
        ER Eritrea: h 12AD2B,4189DD|tri EA0437 30|ring FFC726 8.4 10 3 .9|rect FFC726 8 8 .8 4
        ES Spain: h AA151B,F1BF00:2,AA151B|disc AD1519 9 10 2.1|disc D7A03C 9 10 1.2
        ET Ethiopia: h 078930,FCDD09,DA121A|disc 0F47AF 15 10 5|star FCDD09 15 10.2 3.8
        FI Finland: bg FFF|cross 003580 5 11
        FJ Fiji: bg 68BFE5|uk 15 10|rect FFF 19.6 5.6 6.4 7|poly FFF 19.6 12.5 26 12.5 22.8 15.4|rect CE1126 19.6 5.6 6.4 2.2|rect CE1126 22.3 7.8 1 6.6|rect CE1126 19.6 10 6.4 1
        FM Micronesia: bg 75B2DD|stars FFF 15 10 5 4 2
        FO Faroe Islands: bg FFF|cross 005EB8 5 11|cross EF303E 2.6 11
        FR France: v 0055A4,FFF,EF4135
        GA Gabon: h 009E60,FCD116,3A75C4
        GB United Kingdom: uk 30 20
        GD Grenada: bg CE1126|rect FCD116 3 3 24 14|poly 007A5E 3 3 15 10 3 17|poly 007A5E 27 3 15 10 27 17|disc CE1126 15 10 2.8|star FCD116 15 10 2.4|star FCD116 6 1.5 1.2|star FCD116 15 1.5 1.2|star FCD116 24 1.5 1.2|star FCD116 6 18.6 1.2|star FCD116 15 18.6 1.2|star FCD116 24 18.6 1.2
        GE Georgia: bg FFF|cross FF0000 4|plus FF0000 3.6 1.2 6.5 4|plus FF0000 3.6 1.2 23.5 4|plus FF0000 3.6 1.2 6.5 16|plus FF0000 3.6 1.2 23.5 16
        GH Ghana: h CE1126,FCD116,006B3F|star 000 15 10 3.3
        GL Greenland: h FFF,D00C33|disc D00C33 11 10 5.4|half FFF 11 10 5.4
        GM Gambia: h CE1126:6,FFF,0C1C8C:4,FFF,3A7728:6
        GN Guinea: v CE1126,FCD116,009460
        GQ Equatorial Guinea: h 3E9A00,FFF,E32118|tri 0073CE 7.5|disc 8C8C6A 16 10 2
        GR Greece: h 0D5EAF,FFF,0D5EAF,FFF,0D5EAF,FFF,0D5EAF,FFF,0D5EAF|can 0D5EAF 11.1 11.1|plus FFF 11.1 2.2 5.55 5.55
        GT Guatemala: v 4997D0,FFF,4997D0|disc 6B8E4E 15 10 2.4
        GW Guinea-Bissau: h FCD116,009E49|can CE1126 10 20|star 000 5 10 2.8
        GY Guyana: bg 009E49|tri FFF 30|tri FCD116 28|tri 000 16|tri CE1126 14
        HK Hong Kong: bg DE2910|disc FFF 15 6.8 1.6 2.6|disc FFF 18 9 2.6 1.6|disc FFF 16.9 12.6 1.8 2.2|disc FFF 13.1 12.6 1.8 2.2|disc FFF 12 9 2.6 1.6|disc DE2910 15 10 .9
        HN Honduras: h 18A0D8,FFF,18A0D8|star 18A0D8 15 10 1.3|star 18A0D8 11 8.4 1.3|star 18A0D8 19 8.4 1.3|star 18A0D8 11 11.8 1.3|star 18A0D8 19 11.8 1.3
        HR Croatia: h FF0000,FFF,171796|chk FF0000 11.6 4.6 6.8 8
        HT Haiti: h 00209F,D21034|rect FFF 11.4 7.2 7.2 5.6|disc 3C7A3C 15 10 2
        HU Hungary: h CD2A3E,FFF,436F4D
        ID Indonesia: h E70011,FFF
        IE Ireland: v 169B62,FFF,FF883E
        IL Israel: bg FFF|rect 0038B8 0 2 30 3|rect 0038B8 0 15 30 3|line 0038B8 .8 15 6.2 18.3 11.9 11.7 11.9 15 6.2|line 0038B8 .8 15 13.8 18.3 8.1 11.7 8.1 15 13.8
        IN India: h FF9933,FFF,138808|disc 000080 15 10 2.6|disc FFF 15 10 1.9|star 000080 15 10 1.9 12
        IQ Iraq: h CE1126,FFF,000|rect 007A3D 8.6 9 3.6 2.2|rect 007A3D 13.2 8.4 3.6 2.8|rect 007A3D 17.8 9 3.6 2.2
        IR Iran: h 239F40,FFF,DA0000|moon DA0000 15 10 2.3 .8 1.9 -90|rect DA0000 14.7 7.6 .6 4.6
        IS Iceland: bg 02529C|cross FFF 5 11|cross DC1E35 2.5 11
        IT Italy: v 009246,FFF,CE2B37
        JM Jamaica: bg 009B3A|poly 000 0 0 15 10 0 20|poly 000 30 0 15 10 30 20|sal FED100 3.4
        JO Jordan: h 000,FFF,007A3D|tri CE1126 15|star FFF 5 10 1.7 7
        JP Japan: bg FFF|disc BC002D 15 10 6
        KE Kenya: h 000:6,FFF,BB0000:6,FFF,006600:6|disc FFF 15 10 3.4 6|disc BB0000 15 10 2.8 5.4|disc 000 12.4 10 .9 2.6|disc 000 17.6 10 .9 2.6|disc FFF 15 10 .7 2
        KG Kyrgyzstan: bg E8112D|star FFEF00 15 10 6 20|disc E8112D 15 10 3.2|disc FFEF00 15 10 2.6|line E8112D .5 13 9 17 11|line E8112D .5 13 11 17 9
        KH Cambodia: h 032EA1,E00025:2,032EA1|mirror FFF 15 5.8 16.2 8 16.4 11 17.8 11 17.8 9 18.8 7.6 19.8 9 19.8 12 21.4 12 21.4 13.6
        KI Kiribati: bg CE1126|star FCD116 15 10 5 18|rect 003F87 0 10 30 10|rect FFF 0 11.4 30 1.7|rect FFF 0 14.6 30 1.7|rect FFF 0 17.8 30 1.7
        KM Comoros: h FFC61E,FFF,CE1126,3A75C4|tri 3D8E33 14|moon FFF 5 10 3.2 1.1 2.9|star FFF 6.4 8 .8|star FFF 6.4 10 .8|star FFF 6.4 12 .8
        KN Saint Kitts and Nevis: bg 009E49|poly CE1126 30 0 30 20 0 20|poly FCD116 0 12.4 18.6 0 30 0 30 7.6 11.4 20 0 20|poly 000 0 14 21 0 30 0 30 6 9 20 0 20|star FFF 9.4 13.6 2.4 5 -30|star FFF 20.6 6.4 2.4 5 -30
        KP North Korea: h 024FA2:3,FFF,ED1C27:11,FFF,024FA2:3|disc FFF 10.5 10 4.4|star ED1C27 10.5 10.2 4.2
        KR South Korea: bg FFF|disc CD2E3A 15 10 4.6|half 0047A0 15 10 4.6|disc CD2E3A 12.7 10 2.3|disc 0047A0 17.3 10 2.3|line 000 .8 4.4 5.8 6.4 2.8|line 000 .8 5.6 6.6 7.6 3.6|line 000 .8 6.8 7.4 8.8 4.4|line 000 .8 25.6 5.8 23.6 2.8|line 000 .8 24.4 6.6 22.4 3.6|line 000 .8 23.2 7.4 21.2 4.4|line 000 .8 4.4 14.2 6.4 17.2|line 000 .8 5.6 13.4 7.6 16.4|line 000 .8 6.8 12.6 8.8 15.6|line 000 .8 25.6 14.2 23.6 17.2|line 000 .8 24.4 13.4 22.4 16.4|line 000 .8 23.2 12.6 21.2 15.6
        KW Kuwait: h 007A3D,FFF,CE1126|poly 000 0 0 7.5 6.67 7.5 13.33 0 20
        KZ Kazakhstan: bg 00AFCA|star FEC50C 16 8.6 5 24|disc 00AFCA 16 8.6 3|disc FEC50C 16 8.6 2.6|poly FEC50C 9 12.4 16 15 23 12.4 20.4 16 16 17 11.6 16|rect FEC50C 1.2 0 1.6 20
        LA Laos: h CE1126,002868:2,CE1126|disc FFF 15 10 4
        LB Lebanon: h ED1C24,FFF:2,ED1C24|mirror 00A651 15 5.4 17.2 8.2 16.4 8.2 19 11 17.6 11 20.6 13.4 15.6 13.4 15.6 14.8
        LC Saint Lucia: bg 66CCFF|poly FFF 15 2.6 20.8 17.2 9.2 17.2|poly 000 15 5 19.8 17.2 10.2 17.2|poly FCD116 15 11 20.8 17.2 9.2 17.2
        LI Liechtenstein: h 002B7F,CE1126|poly FFD83D 4 7.8 3.4 4.2 5.4 5.6 7 3 8.6 5.6 10.6 4.2 10 7.8
        LK Sri Lanka: bg FFBE29|rect 00534E 1.2 1.2 4.4 17.6|rect EB7400 5.6 1.2 4.4 17.6|rect 8D153A 11.2 1.2 17.6 17.6|poly FFBE29 14.4 7.4 16.6 5 18.4 7.6 23.4 8 25.4 5.4 25 9.4 24.4 15 22.6 15 22 12 18.6 12 18 15 16 15 16 10.6 14.2 10.2
        LR Liberia: h BF0A30,FFF,BF0A30,FFF,BF0A30,FFF,BF0A30,FFF,BF0A30,FFF,BF0A30|can 002868 9.1 9.1|star FFF 4.55 4.7 3.2
        LS Lesotho: h 00209F:3,FFF:4,009543:3|mirror 000 15 6.4 15.6 8 16.4 10 19.4 12.6 15 13.4
        LT Lithuania: h FDB913,006A44,C1272D
        LU Luxembourg: h ED2939,FFF,00A1DE
        LV Latvia: h 9E3039:2,FFF,9E3039:2
        LY Libya: h E70013,000:2,239E46|moon FFF 14 10 3 .9 2.5|star FFF 17.4 10 1.7
        MA Morocco: bg C1272D|star 006233 15 10.4 5.5
        MC Monaco: h CE1126,FFF
        MD Moldova: v 0046AE,FFD200,CC092F|disc 8C5A2B 15 10 2.8
        ME Montenegro: bg D3AE3B|rect C40308 1.2 1.2 27.6 17.6|mirror D3AE3B 15 6.6 16.2 4.4 18.4 4.6 17.2 6 16.8 7.6 21.4 5.8 20.4 7.6 21.2 9 20 9.6 20.4 11 18.4 11 17.4 12.2 18.4 14 16 13.6 15 16.2|disc 1E4F9B 15 10.2 1.2
        MG Madagascar: h FC3D32,007E3A|can FFF 10 20
        MH Marshall Islands: bg 003893|poly DD7500 0 19 30 1 30 5|poly FFF 0 19 30 5 30 9|star FFF 6.6 6 4.4 12
        MK North Macedonia: bg D20000|poly FFE600 13 0 17 0 15 10|poly FFE600 13 20 17 20 15 10|poly FFE600 0 8 0 12 15 10|poly FFE600 30 8 30 12 15 10|poly FFE600 0 0 4.5 0 15 10|poly FFE600 25.5 0 30 0 15 10|poly FFE600 0 20 4.5 20 15 10|poly FFE600 25.5 20 30 20 15 10|disc D20000 15 10 3.8|disc FFE600 15 10 3.1
        ML Mali: v 14B53A,FCD116,CE1126
        MM Myanmar: h FECB00,34B233,EA2839|star FFF 15 10.6 6.4
        MN Mongolia: v C4272F,015197,C4272F|disc F9CF02 5 6.6 1.5|rect F9CF02 2.4 9 1 7|rect F9CF02 6.6 9 1 7|rect F9CF02 4 9 2 1.4|disc F9CF02 5 12.5 1.5|rect F9CF02 4 14.6 2 1.4
        MO Macau: bg 00785E|star FBD116 15 4.6 1.6|star FBD116 10.4 6 1|star FBD116 19.6 6 1|mirror FFF 15 7 16.8 10.4 20.4 9.2 19 13.6 15 13.6|rect FFF 9.6 14.6 10.8 .8|rect FFF 11.2 16.2 7.6 .8
        MR Mauritania: bg 00A95C|rect D01C1F 0 0 30 3|rect D01C1F 0 17 30 3|moon FFD700 15 9 5.4 1.8 5 -90|star FFD700 15 7.2 2
        MT Malta: v FFF,CF142B|plus 9A9A9A 4 1.5 4 4
        MU Mauritius: h EA2839,1A206D,FFD500,00A551
        MV Maldives: bg D21034|rect 007E3A 7 5 16 10|moon FFF 14.4 10 3.3 1.2 3 180
        MW Malawi: h 000,CE1126,339E35|star CE1126 15 6.67 4 20|rect CE1126 0 6.67 30 6.67
        MX Mexico: v 006847,FFF,CE1126|disc 8C5A2B 15 9.6 2.3|half 3C7A3C 15 10.6 2.3
        MY Malaysia: h CC0001,FFF,CC0001,FFF,CC0001,FFF,CC0001,FFF,CC0001,FFF,CC0001,FFF,CC0001,FFF|can 010066 15 11.43|moon FFCC00 6.2 5.7 3.8 1 3.3|star FFCC00 9.6 5.7 3.1 14
        MZ Mozambique: h 007168:6,FFF,000:6,FFF,FCE100:6|tri D21034 13|star FCE100 4.4 10 3.4|line 000 .8 2.8 11.4 6 8.6
        NA Namibia: bg 003580|poly 009543 30 0 30 20 0 20|poly FFF 0 13 19.5 0 30 0 30 7 10.5 20 0 20|poly D21034 0 14.6 21.9 0 30 0 30 5.4 8.1 20 0 20|star FFCE00 6.4 5.6 3.6 12|disc FFCE00 6.4 5.6 1.8
        NE Niger: h E05206,FFF,0DB02B|disc E05206 15 10 2.6
        NG Nigeria: v 008751,FFF,008751
        NI Nicaragua: h 0067C6,FFF,0067C6|ring C8A400 15 10 2.5 .5|poly 4997D0 15 8.2 16.7 11.2 13.3 11.2
        NL Netherlands: h AE1C28,FFF,21468B
        NO Norway: bg BA0C2F|cross FFF 5 11|cross 00205B 2.5 11
        NP Nepal: bg FFF|poly 003893 5 0 24 11.2 13.4 11.2 23 20 5 20|poly DC143C 6.2 2.2 19.6 10 10.6 10 19.8 18.8 6.2 18.8|moon FFF 9.6 6.4 1.9 .9 1.9 -90|star FFF 9.6 14.8 2.3 12
        NR Nauru: bg 002B7F|rect FFC61E 0 9.2 30 1.6|star FFF 7.5 15 3 12
        NZ New Zealand: bg 00247D|uk 15 10|star FFF 22.5 4 1.7|star CC142B 22.5 4 1.1|star FFF 19 8.6 1.7|star CC142B 19 8.6 1.1|star FFF 26 7.8 1.7|star CC142B 26 7.8 1.1|star FFF 22.5 15.6 2|star CC142B 22.5 15.6 1.3
        OM Oman: h FFF,DB161B,008000|can DB161B 7.5 20|plus FFF 3.4 1 3.75 3.6
        PA Panama: bg FFF|rect DA121A 15 0 15 10|rect 072357 0 10 15 10|star 072357 7.5 5.3 2.9|star DA121A 22.5 15.3 2.9
        PE Peru: v D91023,FFF,D91023
        PG Papua New Guinea: bg 000|poly CE1126 0 0 30 0 30 20|star FFF 7.4 9.4 1|star FFF 4.4 12.6 1.1|star FFF 10.4 12 1.1|star FFF 7.4 17 1.4|poly FCD116 16.4 8 19.8 6 20.6 2.6 22.2 5.4 26 5.4 23 7.6 23.6 11.4 20.6 9
        PH Philippines: h 0038A8,CE1126|tri FFF 16|star FCD116 5.2 10 3.2 8|star FCD116 1.6 3 1|star FCD116 1.6 17 1|star FCD116 13.4 10 1
        PK Pakistan: v FFF,01411C:3|moon FFF 18.4 10.4 5 1.6 4.4 -42|star FFF 21.4 7.2 1.9 5 12
        PL Poland: h FFF,DC143C
        PR Puerto Rico: h EF3340,FFF,EF3340,FFF,EF3340|tri 0050F0 15|star FFF 5 10 3.2
        PS Palestine: h 000,FFF,007A3D|tri CE1126 11
        PT Portugal: v 006600:2,FF0000:3|disc FFD500 12 10 3.4|disc FF0000 12 10 2.2|disc FFF 12 10 1.6
        PW Palau: bg 4AADD6|disc FFDE00 13.2 10 5.6
        PY Paraguay: h D52B1E,FFF,0038A8|ring 3C7A3C 15 10 2.3 .7|star FCD116 15 10.1 1.5
        QA Qatar: bg 8A1538|saw FFF 8 3 9
        RO Romania: v 002B7F,FCD116,CE1126
        RS Serbia: h C6363C,0C4076,FFF|disc FFF 10.6 8.8 3 3.6|disc C6363C 10.6 8.8 2.3 2.9|plus FFF 3.6 .9 10.6 8.8
        RU Russia: h FFF,0039A6,D52B1E
        RW Rwanda: h 00A1DE:2,FAD201,20603D|star FAD201 24 5 3.4 20
        SA Saudi Arabia: bg 006C35|line FFF 1.1 8 9.6 8.8 6.4 10.2 9.6 11.4 6.4 12.8 9.6 14.2 5.8 15.4 9.6 16.8 6.4 18.2 9.6 19.4 5.8 20.8 9.6 22 6.8|rect FFF 8.6 13.4 13.4 .9|rect FFF 19.4 12.6 .8 2.5
        SB Solomon Islands: bg 0051BA|poly 215B33 30 0 30 20 0 20|poly FCD116 0 18.4 27.6 0 30 0 30 1.6 2.4 20 0 20|star FFF 3.4 3 1.2|star FFF 9.6 3 1.2|star FFF 6.5 5.6 1.2|star FFF 3.4 8.2 1.2|star FFF 9.6 8.2 1.2
        SC Scotland: bg 005EB8|sal FFF 3.5
        SD Sudan: h D21034,FFF,000|tri 007229 10
        SE Sweden: bg 006AA7|cross FECC00 4 11
        SG Singapore: h ED2939,FFF|moon FFF 6.2 5 3.7 1.3 3.5|stars FFF 9.6 5.1 1.9 5 .9
        SI Slovenia: h FFF,005DA4,ED1C24|poly 005DA4 5.6 3.8 10.4 3.8 10.4 7.6 8 10.2 5.6 7.6|poly FFF 6.2 8 8 5.4 9.8 8 8 9.6
        SK Slovakia: h FFF,0B4EA2,EE1C25|poly FFF 4.4 4.6 13.2 4.6 13.2 11.2 8.8 16 4.4 11.2|poly EE1C25 5.2 5.4 12.4 5.4 12.4 11 8.8 14.9 5.2 11|rect FFF 8.2 6.2 1.2 6.6|rect FFF 6.8 7.4 4 1|rect FFF 6.2 9.4 5.2 1|poly 0B4EA2 6.2 12.1 8.8 11 11.4 12.1 8.8 14.9
        SL Sierra Leone: h 1EB53A,FFF,0072C6
        SM San Marino: h FFF,5EB6E4|disc D7A03C 15 10 3|disc 5EB6E4 15 10 1.8
        SN Senegal: v 00853F,FDEF42,E31B23|star 00853F 15 10 3
        SO Somalia: bg 4189DD|star FFF 15 10.4 5
        SR Suriname: h 377E3F:2,FFF,B40A2D:4,FFF,377E3F:2|star ECC81D 15 10.3 3.6
        SS South Sudan: h 000:6,FFF,DA121A:6,FFF,078930:6|tri 0F47AF 15|star FCDD09 5 10 3.3 5 18
        ST Sao Tome and Principe: h 12AD2B:2,FFCE00:3,12AD2B:2|tri D21034 7.5|star 000 15 10.2 2.5|star 000 23 10.2 2.5
        SV El Salvador: h 0F47AF,FFF,0F47AF|ring 3C7A3C 15 10 2.3 .8|poly FFCD00 15 8.4 16.5 11 13.5 11
        SY Syria: h 007A3D,FFF,000|star CE1126 8 10.2 2.2|star CE1126 15 10.2 2.2|star CE1126 22 10.2 2.2
        SZ Eswatini: h 3E5EB9:3,FFD900,B10C0C:8,FFD900,3E5EB9:3|disc 000 15 10 7 2.9|disc FFF 18 10 4 2.9|line FFD900 .6 4 10 26 10
        TD Chad: v 002664,FECB00,C60C30
        TG Togo: h 006A4E,FFCE00,006A4E,FFCE00,006A4E|can D21034 12 12|star FFF 6 6.3 4
        TH Thailand: h A51931,F4F5F8,2D2A4A:2,F4F5F8,A51931
        TJ Tajikistan: h CC0000:2,FFF:3,006600:2|poly F8C300 13 12.4 12.6 9.6 14 10.6 15 8.6 16 10.6 17.4 9.6 17 12.4|stars F8C300 15 11 3.8 7 .7 -165 -15
        TL Timor-Leste: bg DC241F|tri FFC726 15|tri 000 10|star FFF 3.6 10 2.8 5 -20
        TM Turkmenistan: bg 28AE66|rect D22630 3 0 5 20|disc FFF 5.5 4 1.4|disc FFF 5.5 8 1.4|disc FFF 5.5 12 1.4|disc FFF 5.5 16 1.4|moon FFF 13 5 2.8 1 2.6 -30|stars FFF 15.6 4.6 1.3 5 .6
        TN Tunisia: bg E70013|disc FFF 15 10 5.2|moon E70013 14.8 10 3.8 1 3.1|star E70013 16.3 10 2.1 5 -18
        TO Tonga: bg C10000|can FFF 12.5 10|plus C10000 6.6 2.2 6.25 5
        TR Turkey: bg E30A17|moon FFF 11 10 5 1.25 4|star FFF 17.3 10 2.5 5 -18
        TT Trinidad and Tobago: bg CE1126|poly FFF 0 0 9 0 30 20 21 20|poly 000 1.5 0 7.5 0 28.5 20 22.5 20
        TV Tuvalu: bg 5B97B1|uk 15 10|star FFCE00 18 16.6 1.3|star FFCE00 21 14.6 1.3|star FFCE00 20.4 10.6 1.3|star FFCE00 23.4 12 1.3|star FFCE00 23.6 7.6 1.3|star FFCE00 25.6 9.6 1.3|star FFCE00 26.6 5.4 1.3|star FFCE00 27.6 2.6 1.3
        TW Taiwan: bg FE0000|can 000095 15 10|star FFF 7.5 5 4 12|disc 000095 7.5 5 2.2|disc FFF 7.5 5 1.9
        TZ Tanzania: bg 1EB53A|poly 00A3DD 30 0 30 20 0 20|poly FCD116 0 12.4 18.6 0 30 0 30 7.6 11.4 20 0 20|poly 000 0 14.2 21.3 0 30 0 30 5.8 8.7 20 0 20
        UA Ukraine: h 0057B7,FFD700
        UG Uganda: h 000,FCDC04,D90000,000,FCDC04,D90000|disc FFF 15 10 3.4|disc 5A6466 15 10.6 1.5 1.9|poly D90000 14.4 7.4 15.6 7.4 15.4 9.4 14.6 9.4
        US United States: h B22234,FFF,B22234,FFF,B22234,FFF,B22234,FFF,B22234,FFF,B22234,FFF,B22234|can 3C3B6E 13.4 10.77|star FFF 2.6 2.2 1.2|star FFF 6.7 2.2 1.2|star FFF 10.8 2.2 1.2|star FFF 4.65 5.4 1.2|star FFF 8.75 5.4 1.2|star FFF 2.6 8.6 1.2|star FFF 6.7 8.6 1.2|star FFF 10.8 8.6 1.2
        UY Uruguay: h FFF,0038A8,FFF,0038A8,FFF,0038A8,FFF,0038A8,FFF|can FFF 11 11.1|star FCD116 5.5 5.6 4.4 16|disc FCD116 5.5 5.6 2.3
        UZ Uzbekistan: h 0099B5:10,CE1126,FFF:10,CE1126,1EB53A:10|moon FFF 4.6 3.2 2.3 .8 2.1|star FFF 8.2 4.8 .6|star FFF 10.4 4.8 .6|star FFF 12.6 4.8 .6|star FFF 10.4 3 .6|star FFF 12.6 3 .6|star FFF 12.6 1.3 .6
        VA Vatican City: v FFE000,FFF|line C8A400 1.1 20.2 13.6 24.6 7|line 9A9A9A 1.1 24.8 13.6 20.4 7|disc C8A400 22.5 6 1.5
        VC Saint Vincent and the Grenadines: v 0072C6,FCD116:2,009E60|poly 009E60 12.6 5 14.6 8.2 12.6 11.4 10.6 8.2|poly 009E60 17.4 5 19.4 8.2 17.4 11.4 15.4 8.2|poly 009E60 15 9.4 17 12.6 15 15.8 13 12.6
        VE Venezuela: h FFCC00,00247D,CF142B|stars FFF 15 13.6 5.4 8 1 -160 -20
        VN Vietnam: bg DA251D|star FFFF00 15 10.4 5.8
        VU Vanuatu: h D21034,009543|rect 000 0 7 30 6|rect FDCE12 0 8.6 30 2.8|tri 000 17|tri FDCE12 15|tri 000 12|ring FDCE12 4 10 2 .9
        WA Wales: h FFF,00B140|poly D30731 5 6.2 7.4 4.6 7.4 3 9 4.8 10.6 6.6 12 7 11.2 2.4 13.6 3.6 15 1.8 16.2 3.8 18.6 2.6 18.2 5.2 17.4 7.4 20.4 7.8 22.6 7.2 23.8 5.2 22.4 3.8 25.6 2.2 26.6 5 25.2 8 22.8 9.8 22.4 11.6 24 14 23.8 16.4 21.2 16.4 21.6 14.8 19.6 12.4 15 12 13.8 13.4 14.4 16.4 11.6 16.4 12 13.6 10.6 11.6 8 12.4 6.2 14.2 4.8 12.6 7 10.8 9.2 9.6 8.6 7.8 6.6 8.2
        WS Samoa: bg CE1126|can 002B7F 15 10|star FFF 7.5 2 1.2|star FFF 4.8 4.6 1.2|star FFF 10.2 4 1.2|star FFF 8.9 6 .8|star FFF 7.5 8.2 1.4
        XK Kosovo: bg 244AA5|poly D0A650 15 6 17.6 8.6 19.6 10 18 12.6 16 13 15 16.2 13 13.6 10.8 11.4 12.4 8.6|stars FFF 15 12 8.2 6 1.1 -135 -45
        YE Yemen: h CE1126,FFF,000
        ZA South Africa: h E03C31,001489|line FFF 6.6 -3 -2 15 10 32 10|line FFF 6.6 -3 22 15 10 32 10|line 007749 4 -3 -2 15 10 32 10|line 007749 4 -3 22 15 10 32 10|tri FFB81C 11.6|poly 000 0 2.2 9.4 10 0 17.8
        ZM Zambia: bg 198A00|rect DE2010 20.4 9 3.2 11|rect 000 23.6 9 3.2 11|rect EF7D00 26.8 9 3.2 11|poly EF7D00 20.6 4 24.2 4.6 25.2 3.4 26.2 4.6 29.8 4 27 6.4 25.2 7.4 23.4 6.4
        ZW Zimbabwe: h 006400,FFD200,D40000,000,D40000,FFD200,006400|tri 000 13.4|tri FFF 12.6|star D40000 4.2 10 3.4|disc FFD200 4.2 10 1.4
        """;
}
