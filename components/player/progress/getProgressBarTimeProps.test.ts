/*
 * Checks the axis and the labels together for programmes, ads and films. Each expected array holds
 * the start, the end, the left label, the right label and the label under the knob.
 */
import {expect, it} from 'vitest';
import {DateTimeFormats} from '@/foundation/core/dates/formats';
import {ContentType} from '@/foundation/domain/mediaKinds';
import {createEvent, createTitle} from '@/mw/playback/testing/testMedia';
import {installMw} from '@/testing/installMw';
import {getProgressBarTimeProps} from './getProgressBarTimeProps';

/**
 * Eight in the evening of local time, in seconds, to agree with the clock labels expected below.
 */
const eight = new Date(2030, 0, 1, 20).getTime() / 1000;
const event = createEvent('news', eight, eight + 3600);
const film = createTitle('film');
const {LIVE, TSTV, VOD} = ContentType;

it.each([
  [event, TSTV, false, 900, 3600, [0, 3600, '20:00', '21:00', '20:15']],
  [event, LIVE, false, eight + 900, 0, [eight, eight + 3600, '20:00', '21:00', '20:15']],
  [event, TSTV, true, 12, 30, [0, 30, '00:05', '00:30', '00:12']],
  [film, VOD, false, 3725.6, 6000, [0, 6000, '00:00:05', '01:40:00', '01:02:06']],
  [film, VOD, false, 0, 0, [0, 0, '00:00:05', DateTimeFormats.EmptyTime, '00:00:00']],
])('axis and labels: case %#', (media, contentType, adBreak, userTime, seekableEndTime, expected) => {
  installMw({configuration: {timeFormat: 'HH:mm'}});
  const times = {currentTime: 5, userTime, seekableStartTime: 0, seekableEndTime};
  const bar = getProgressBarTimeProps({media, contentType, adBreak, ...times});
  expect([bar.startTime, bar.endTime, bar.leftLabel, bar.rightLabel, bar.userTimeLabel]).toEqual(expected);
});
