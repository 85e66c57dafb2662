import {describe, expect, it} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {Picture, PictureMode, PictureType} from '@/foundation/domain';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import {fake} from '@/testing/fake';
import {InvalidBO} from './InvalidBO';

const bo = InvalidBO.getInstance();
/**
 * The module does not export this text, so a change to it has to be made in both places.
 */
const hint =
  'InvalidBO, You should not see this message. This clearly indicates bug in the app code. ' +
  'Please investigate it, boProxy must be initialized first.';

describe('InvalidBO', () => {
  it.each([
    ['getProfiles', () => bo.getProfiles(), `getProfiles: ${hint}`],
    ['getProfile', () => bo.getProfile('7'), `getProfile 7: ${hint}`],
    ['updateRecording', () => bo.updateRecording(fake<RecordingObject>({}), {}), `updateRecordings: ${hint}`],
    ['unsubscribe', () => bo.unsubscribe(2, {}), ''],
  ])('rejects %s', async (_name, call, message) => {
    await expect(call()).rejects.toMatchObject({type: ErrorType.NotImplemented, message});
  });

  it.each([
    ['getPictureUrl', () => bo.getPictureUrl(new Picture(PictureType.Tile, 'a'), 1, 1, PictureMode.BOX)],
    ['getContent', () => bo.getContent([], {pageSize: 1})],
    ['getChannelsByIds', () => bo.getChannelsByIds([])],
  ])('throws at once in %s', (name, call) => {
    // The call is handed over unawaited, so an operation that returned a rejected promise instead
    // of throwing would fail here.
    expect(call).toThrow(
      expect.objectContaining({type: ErrorType.NotImplemented, message: `${name}: ${hint}`}),
    );
  });

  it('answers differently where callers rely on it', async () => {
    expect(bo.getSwimlaneDynamicTitle(fake<CMSFilter>({}))).toBe('');
    await expect(bo.renewPlaybackSession({assetId: '1', id: '1'})).rejects.toMatchObject({
      type: ErrorType.NotSupported,
      message: `renewPlaybackSession: ${hint}`,
    });
  });
});
