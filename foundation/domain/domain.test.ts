/*
 * Checks the domain module through its index: type guards, the recordings filter, retry codes,
 * language matching and feedback events. The media objects `event` and `series` are built once at
 * the top and shared by the tables, so no test may change them. The feedback tests also need an
 * installed middleware stub and a fake clock.
 */
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {ContentObject} from '@/mw/model/media/ContentObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {RecordingObject} from '@/mw/model/media/RecordingObject';
import {SeriesObject} from '@/mw/model/media/SeriesObject';
import {installMw} from '@/testing/installMw';
import * as domain from '.';

const {Series, Single} = domain.RecordingType;
const {all, expiringSoon, neverExpiring} = domain.RecordingsFilter;

/**
 * Lays the given fields over a fresh recording, so a row can leave out `event` or `series` to get
 * an incomplete one.
 */
const record = (type: domain.RecordingType, changes: Partial<RecordingObject> = {}) =>
  Object.assign(new RecordingObject('1', type, 'Recording'), changes);
const event = new EventObject('e');
const series = new SeriesObject('s', 'Series', new domain.Metadata(), domain.SeriesType.Series);

describe('guards', () => {
  // Each row calls one guard with one value. The recordings without an event or series show that
  // the recording type alone is not enough, because the guard also promises that the object is
  // there.
  it.each([
    [domain.isSingleRecording, record(Single, {event}), true],
    [domain.isSingleRecording, record(Single), false],
    [domain.isSingleRecording, record(Series, {event}), false],
    [domain.isSeriesRecording, record(Series, {series}), true],
    [domain.isSeriesRecording, record(Series), false],
    [domain.isTvChannel, Object.assign(new ChannelObject('1', 'Radio', '', 1), {isRadio: true}), false],
    [domain.isTvChannel, new ChannelObject('1', 'One', '', 1), true],
    [domain.isEvent, undefined, false],
    [domain.isEvent, event, true],
    [domain.isSeason, series, false],
  ])('case %#', (guard, media, expected) => expect(guard(media)).toBe(expected));

  it('tell contents from channels and plain records from downloads', () => {
    expect([new ContentObject('1'), new ChannelObject('1', '', '', 1), null].map(domain.isContent)).toEqual([
      true,
      false,
      false,
    ]);
    // A plain object with a `getType` method is enough, since the guard looks at behaviour and not
    // at the class.
    const download = {getType: () => domain.MediaType.Download};
    expect([download, {}, null, event].map(domain.isDownload)).toEqual([true, false, false, false]);
    // An id of 0 counts as an id, which a truthiness check would lose.
    expect([{id: 0}, {id: undefined}, {}].map(domain.isOrder)).toEqual([true, false, false]);
    // Values must match exactly, so the lower-case text is refused.
    expect(['MANDATORY', 'mandatory', '', undefined].map(domain.isConsentType)).toEqual([
      true,
      false,
      false,
      false,
    ]);
  });

  it('compare the times of call-to-action ranges, which must both be there', () => {
    const range = (end: number) => new domain.CtaRange(new domain.Cta(), 1, end);
    expect(domain.isTheSameCtaRange(range(2), range(2))).toBe(true);
    expect(domain.isTheSameCtaRange(range(2), range(3))).toBe(false);
    // Two missing ranges are no match, although both are undefined.
    expect(domain.isTheSameCtaRange(undefined, undefined)).toBe(false);
  });

  it('check what screens report', () => {
    const searchParameters = {phrase: 'news', sources: []};
    // A lone string fails even when it names a source, because `sources` must be an array.
    expect(domain.isSearchParameters({phrase: 'news', sources: 'vod'})).toBe(false);
    // Zero results still make a complete report; only a missing number is refused.
    expect(domain.isSearchFinishedParameters({searchParameters, numberOfResults: 0})).toBe(true);
    expect(domain.isSearchFinishedParameters({searchParameters})).toBe(false);
    expect(domain.isSearchFailedParameters({searchParameters, errorType: 1000})).toBe(true);
    expect(domain.isErrorShownParameters({message: 7})).toBe(false);
  });
});

// The outcomes stand in the order of the recordings below. The series is protected too, yet
// `neverExpiring` drops it, which shows that the filter checks the recording type as well as the
// flag.
it.each([
  [all, [true, true, true]],
  [expiringSoon, [false, true, false]],
  [neverExpiring, [true, false, false]],
])('the recordings filter %s keeps of protected, unprotected and series %j', (filter, kept) => {
  const recordings = [
    record(Single, {event, isDeleteProtected: true}),
    record(Single, {event}),
    record(Series, {series, isDeleteProtected: true}),
  ];
  expect(recordings.map(recording => domain.filterRecordings(filter, recording))).toEqual(kept);
});

it('recognises the stored codes of approvals that are worth another try', () => {
  const {RetryApprovalErrorType} = domain;
  // A numeric enum also maps values back to names: 408 * 1000 leads to `HttpTimeout`.
  expect(RetryApprovalErrorType[408_000]).toBe('HttpTimeout');
  // 404 * 1000 belongs to no member, so the lookup finds nothing and the approval is not retried.
  expect(RetryApprovalErrorType[404_000]).toBeUndefined();
});

// `fr-CA` has no exact match and falls back to its base `fr`. `pt_BR` and `pt-PT` both reduce to
// `pt`, since a hyphen and an underscore split alike, and no entry has the base `de`.
it.each([
  ['fr', 'fr'],
  ['fr-CA', 'fr'],
  ['pt_BR', 'pt-PT'],
  ['de', undefined],
])('the closest language to %s is %s', (wanted, closest) => {
  expect(domain.findClosestLanguage(['en', 'pt-PT', 'fr'], wanted)).toBe(closest);
});

describe('feedback', () => {
  // Stops the clock at 5000 before an event is created, so that the expected timestamp is known.
  beforeEach(() => void vi.useFakeTimers({now: 5000}));

  it.each([
    [{id: 'p1'}, 'p1'],
    [undefined, ''],
  ])('of the profile %j carries its text to the server, not into the log', (currentProfile, profileId) => {
    // The expected profile id comes from this stub, so it must be in place before the payloads are
    // built.
    installMw({customer: {currentProfile}});
    const feedback = new domain.FeedbackEvent('too-slow', 'my secret');
    // Read back from the event because the test does not choose it.
    const {eventId} = feedback;
    const sent = {profileId, eventId, eventTimestamp: 5000};
    expect(domain.FeedbackEvent.eventToPayloadEvent(feedback)).toEqual({
      ...sent,
      feedbackKey: 'too-slow',
      feedbackFreeText: 'my secret',
    });
    // On the way through storage only the common fields remain; `toEqual` would fail if the key or
    // the free text came along.
    expect(domain.AnalyticsEvent.storageEventToPayloadEvent(feedback.toStorageEvent())).toEqual(sent);
    expect(String(feedback)).toMatch(/^FeedbackEvent\(.*too-slow\)$/);
    expect(String(feedback)).not.toContain('secret');
    vi.useRealTimers();
  });
});
