/*
 * Checks the rental, recording and countdown texts word for word in English. Each test relies on
 * the setup before it, which installs a catalog that answers every channel id with the same
 * channel and switches the language.
 */
import {beforeEach, expect, it} from 'vitest';
import {DateUtils} from '@/foundation/core/dates';
import {RecordingStatus} from '@/foundation/domain';
import {i18n} from '@/i18n';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {ContentTransactionType} from '@/mw/model/media/ContentTransactionType';
import {installDetailsMw} from '../testing/installDetailsMw';
import {allowedContent, makeTitle} from '../testing/madeMedia';
import {getCountdownText} from '../useEventCountdown';
import {formatRecordingLimitations, formatRentalDuration} from './infoTexts';

beforeEach(async () => {
  installDetailsMw({catalog: {getChannelById: () => new ChannelObject('one', 'One', 'Channel One', 1)}});
  await i18n.changeLanguage('en');
});

// 53.2 hours are 2 days and 5.2 hours, cut down to 5. The fractions leave room for the time that
// passes before formatting: an exact 53 could already read as 4 hours.
it.each([
  [53.2, '2 days 5 hours'],
  [24.7, '1 day'],
  [1.5, '1 hour'],
  [0.9, 'less than hour'],
])('a rental with %s hours left', (hours, text) => {
  const content = Object.assign(allowedContent(), {
    transactionType: ContentTransactionType.Rented,
    entitlementEnd: new Date(Date.now() + hours * DateUtils.msInHour),
  });
  expect(formatRentalDuration(makeTitle('f', {contents: [content]}), i18n.t)).toBe(
    `Expires within - ${text}`,
  );
});

// Half a minute is told as 30 s, while 2 stays in minutes.
it('tells the limits of a recording unless it is suspended', () => {
  const limits = {startingSeason: 2, channelId: 'one', guardTimeStart: 0.5, guardTimeEnd: 2};
  expect(formatRecordingLimitations(limits, i18n.t).split(' · ')).toEqual([
    'Starting Season: SEASON 2',
    'Recording from Channel One only',
    expect.stringMatching(/^Start recording 30 s/),
    'Stop recording 2 min later',
  ]);
  expect(formatRecordingLimitations({...limits, status: RecordingStatus.Suspended}, i18n.t)).toBe('');
});

// 36 hours still run as a clock, 48 switch to days, and 60, being 2.5 days, round up to 3.
it.each([
  [0, 'Watch now'],
  [36, 'Start in: 36:00:00'],
  [48, 'Start in: 2 days'],
  [60, 'Start in: 3 days'],
])('a countdown of %s hours', (hours, text) =>
  expect(getCountdownText(hours * DateUtils.msInHour, i18n.t)).toBe(text),
);
