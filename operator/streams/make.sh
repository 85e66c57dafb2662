#!/bin/sh
# Makes the media files beside this script: 24-second loops, cut into 2-second fragments, that the
# operator repeats for ever. All loops of one size share their encoder settings, so that fragments
# of different loops may follow one another in one stream.
set -eu
cd "$(dirname "$0")"

font=/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf
seconds=24
rate=25

picture() { # width height label colour1 colour2
  clock="drawtext=fontfile=$font:text='%{pts\\:hms}':fontcolor=white:fontsize=h/6:x=(w-tw)/2:y=(h-th)/2"
  label="drawtext=fontfile=$font:text='$3':fontcolor=white@0.8:fontsize=h/16:x=w/16:y=h/12"
  sweep="drawbox=x=0:y=ih-ih/40:w=iw:h=ih/40:color=white@0.25:t=fill"
  echo "gradients=s=$1x$2:c0=$4:c1=$5:x0=0:y0=0:x1=$1:y1=$2:nb_colors=2:speed=0.00001:r=$rate:d=$seconds,$sweep,$clock,$label,format=yuv420p"
}

loop() { # name label colour1 colour2
  for size in 640x360:32 1280x720:30; do
    width=${size%%x*}
    height=${size#*x}
    height=${height%%:*}
    ffmpeg -v error -y -f lavfi -i "$(picture "$width" "$height" "$2" "$3" "$4")" \
      -c:v libx264 -profile:v main -preset veryslow -crf "${size#*:}" -bf 0 -g 50 -keyint_min 50 -sc_threshold 0 \
      -x264-params 'ref=3:weightp=0:qpmin=10' -t $seconds -fflags +bitexact -flags +bitexact \
      -movflags +frag_keyframe+empty_moov+default_base_moof "$1-$height.mp4"
  done
}

# 24 seconds are exactly 1125 frames of 1024 samples at 48 kHz, so that the sound repeats without a gap.
tone() { # name frequency
  ffmpeg -v error -y -f lavfi -i "sine=frequency=$2:beep_factor=2:sample_rate=48000" -af volume=0.4 -ac 2 \
    -c:a aac -b:a 48k -frames:a 1125 -fflags +bitexact -flags +bitexact -use_editlist 0 \
    -frag_duration 2000000 -movflags +empty_moov+default_base_moof "$1.mp4"
}

clip() { # name width height label colour1 colour2
  ffmpeg -v error -y -f lavfi -i "$(picture "$2" "$3" "$4" "$5" "$6")" -f lavfi -i 'sine=frequency=392:sample_rate=48000' \
    -af volume=0.2 -c:v libx264 -profile:v main -preset veryslow -crf 30 -g 50 -c:a aac -b:a 32k -t 15 \
    -fflags +bitexact -flags +bitexact -movflags +faststart "$1.mp4"
}

loop news NEWS 0x0b2d5c 0x1f7a8c
loop film FILM 0x2b1331 0x8c3a4f
loop sport SPORT 0x0c3b24 0x7a9a2e
loop kids KIDS 0x7a3d0c 0xd99a2b
loop advert ADVERTISEMENT 0x3a3a3a 0x8a6d1c
tone tone-en 440
tone tone-de 330
clip clip-landscape 640 360 PREVIEW 0x14213d 0x5b3f8c
clip clip-portrait 360 640 REEL 0x3d1432 0xc2543f
