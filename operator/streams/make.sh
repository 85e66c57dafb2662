#!/bin/sh
# Makes the media files beside this script: 24-second loops, cut into 2-second fragments, that the
# operator repeats for ever. All loops of one size share their encoder settings, so that fragments
# of different loops may follow one another in one stream. The pictures are the catalogue's own
# stills, over which a camera moves.
set -eu
cd "$(dirname "$0")"

stills=../artwork/stills
font=../../node_modules/@fontsource/fira-sans/files/fira-sans-latin-700-normal.woff
seconds=24
rate=25

# Each still is seen for a third of the time, from keyframe to keyframe; the camera goes nearer, then away.
picture() { # width height label still still still
  size=$1x$2 width=$1 height=$2 label=$3
  shift 3
  frames=$((seconds * rate / $#))
  graph= shots= zoom="1.01+0.07*on/$frames" other="1.08-0.07*on/$frames"
  for still in "$@"; do
    # Enlarged first, for the camera moves by whole pixels.
    graph="$graph movie=$stills/$still.webp,scale=-2:$((height * 4)),crop=$((width * 4)):$((height * 4)),zoompan=z='$zoom':x='(iw-iw/zoom)/2':y='(ih-ih/zoom)/2':d=$frames:s=$size:fps=$rate,setsar=1[$still];"
    shots="$shots[$still]"
    next=$other other=$zoom zoom=$next
  done
  [ -z "$label" ] || label=",drawtext=fontfile=$font:text='$label':fontcolor=white@0.85:fontsize=h/30:x=w/28:y=h/20:box=1:boxcolor=black@0.35:boxborderw=$((height / 90))"
  echo "$graph ${shots}concat=n=$#$label,format=yuv420p"
}

loop() { # name label still still still
  name=$1 text=$2
  shift 2
  for size in 640x360:37 1280x720:38; do
    width=${size%%x*}
    height=${size#*x}
    height=${height%%:*}
    ffmpeg -v error -y -f lavfi -i "$(picture "$width" "$height" "$text" "$@")" \
      -c:v libx264 -profile:v main -preset veryslow -crf "${size#*:}" -bf 0 -g 50 -keyint_min 50 -sc_threshold 0 \
      -x264-params 'ref=3:weightp=0:qpmin=10' -t $seconds -fflags +bitexact -flags +bitexact \
      -movflags +frag_keyframe+empty_moov+default_base_moof "$name-$height.mp4"
  done
}

# 24 seconds are exactly 1125 frames of 1024 samples at 48 kHz, so that the sound repeats without a gap.
tone() { # name frequency
  ffmpeg -v error -y -f lavfi -i "sine=frequency=$2:beep_factor=2:sample_rate=48000" -af volume=0.4 -ac 2 \
    -c:a aac -b:a 48k -frames:a 1125 -fflags +bitexact -flags +bitexact -use_editlist 0 \
    -frag_duration 2000000 -movflags +empty_moov+default_base_moof "$1.mp4"
}

# The finer the stills, the coarser the encoding: each clip is about as large as the others.
clip() { # name width height coarseness still still still
  name=$1 width=$2 height=$3 crf=$4
  shift 4
  ffmpeg -v error -y -f lavfi -i "$(picture "$width" "$height" '' "$@")" -f lavfi -i 'sine=frequency=392:sample_rate=48000' \
    -af volume=0.2 -c:v libx264 -profile:v main -preset veryslow -crf "$crf" -g 50 -c:a aac -b:a 32k -t 15 \
    -fflags +bitexact -flags +bitexact -movflags +faststart "$name.mp4"
}

loop news '' earth-near skyline-noon hills-dawn
loop film '' lake-dawn sea-moon woods-gold
loop sport '' stadium stadium-dusk court
loop kids '' toys-summer toys-winter toys-autumn
loop advert 'Advertisement' lavender sea-noon hills-gold
tone tone-en 440
tone tone-de 330
clip clip-landscape 1280 720 36 lake-gold hills-noon sea-dusk
clip clip-city 1280 720 44 skyline-dusk street-moon skyline-dawn
clip clip-space 1280 720 40 giant earth-near rings
clip clip-woods 1280 720 36 woods-mist woods-gold woods-noon
clip clip-snow 1280 720 36 peaks-ice peaks-dusk peaks-noon
clip clip-toys 1280 720 36 toys-spring toys-summer toys-violet
clip clip-stage 1280 720 36 stage-violet stage-gold stage-blue
clip clip-portrait 360 640 30 sea-rose woods-mist lake-moon
