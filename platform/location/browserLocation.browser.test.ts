/*
 * Checks `browserLocation` against replaced geolocation and permission calls, so the outcome
 * depends on neither a real position nor a prompt. `answerWith` sets what a position lookup
 * yields, and the cases check how that turns into a permission and a position.
 */
import {afterEach, describe, expect, it, vi} from 'vitest';
import {browserLocation} from './browserLocation';
import {LocationPermission} from './LocationHost';

const rationale = {title: '', message: '', buttonPositive: '', buttonNegative: ''};

/**
 * Calls back at once, and the presence of `code` decides which callback. The spy is returned so
 * that a case can check whether a position was asked for.
 */
const answerWith = (answer: {latitude: number; longitude: number} | {code: number}) =>
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((found, failed) => {
    if ('code' in answer) failed?.(answer as GeolocationPositionError);
    else found({coords: answer} as GeolocationPosition);
  });

// Without this, a replaced permission query would carry over into the next case.
afterEach(() => vi.restoreAllMocks());

describe('the browser’s location', () => {
  // Only the refusal, code 1, counts as a missing permission. Running out of time, code 3, still
  // means that the user agreed, although there is no position.
  it.each([
    ['a position', {latitude: 1, longitude: 2}, true, {latitude: 1, longitude: 2}],
    ['a refusal', {code: 1}, false, null],
    ['no position in time', {code: 3}, true, null],
  ])('takes %s for an answer about the permission', async (_, answer, granted, position) => {
    answerWith(answer);
    expect(await browserLocation.requestPermission(rationale)).toBe(granted);
    expect(await browserLocation.getLatestLocation()).toEqual(position);
  });

  it('waits for no position where the user has agreed before', async () => {
    vi.spyOn(navigator.permissions, 'query').mockResolvedValue(
      Object.assign(new EventTarget(), {state: 'granted'}) as PermissionStatus,
    );
    // This lookup would refuse, so the `true` below can come only from the permission query.
    const find = answerWith({code: 1});
    expect(await browserLocation.requestPermission(rationale)).toBe(true);
    expect(find).not.toHaveBeenCalled();
  });

  it('works in browsers that cannot tell their permissions', async () => {
    vi.spyOn(navigator, 'permissions', 'get').mockReturnValue(undefined as unknown as Permissions);
    answerWith({latitude: 1, longitude: 2});
    // The check cannot know and answers false, while the request finds out by looking up a
    // position.
    expect(await browserLocation.checkPermission()).toBe(false);
    expect(await browserLocation.requestPermission(rationale)).toBe(true);
    // Subscribing and ending at once must not throw here either.
    browserLocation.subscribeToPermissionUpdates(() => {})();
  });

  it('tells of a changed permission until the subscription ends', async () => {
    const status = Object.assign(new EventTarget(), {state: 'prompt'});
    vi.spyOn(navigator.permissions, 'query').mockResolvedValue(status as unknown as PermissionStatus);
    const listener = vi.fn();
    const end = browserLocation.subscribeToPermissionUpdates(listener);
    // The query answers through a promise, so the listener may not be attached yet; the event is
    // sent anew on each try until it is heard.
    await vi.waitFor(() => {
      status.state = 'granted';
      status.dispatchEvent(new Event('change'));
      expect(listener).toHaveBeenLastCalledWith(LocationPermission.AuthorizedWhenInUse);
    });
    end();
    // Drops the calls from the tries above, so that only an event after the end would count.
    listener.mockClear();
    status.dispatchEvent(new Event('change'));
    expect(listener).not.toHaveBeenCalled();
  });
});
