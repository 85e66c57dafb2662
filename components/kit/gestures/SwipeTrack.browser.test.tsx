/*
 * Drives the track in a browser, first through its props and then with mouse events. The component
 * is loaded on demand and its springs take time, so results of either are awaited, while a changed
 * displacement is expected at once. Callback counts are checked along with the positions.
 */
import {View, type Animated} from 'react-native';
import {expect, it, vi} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {Direction} from '@/foundation/ui/constants';
import {SwipeTrack} from '.';

it('goes where its owner wants it, and stands where it is put', async () => {
  const onCloseChange = vi.fn();
  const onCloseAnimationEnd = vi.fn();
  let value: Animated.Value | undefined;
  let position: number | undefined;
  const draw = (closed: boolean, initialOriginDisplacement: number) => (
    <SwipeTrack
      swipeOrigin={Direction.Right}
      flyAwayDistance={300}
      {...{closed, initialOriginDisplacement, onCloseChange, onCloseAnimationEnd}}
    >
      {({positionDelta}) => {
        // The listener is attached on the first draw only, or later draws would add more of them.
        if (!value) positionDelta.addListener(({value: moved}) => (position = moved));
        value = positionDelta;
        return null;
      }}
    </SwipeTrack>
  );
  const view = await mount(draw(false, 0));
  await waitFor(() => expect(onCloseChange.mock.calls).toEqual([[false]]));

  await view.render(draw(false, 20));
  expect(position).toBe(20);
  await view.render(draw(true, 20));
  await waitFor(() => expect(onCloseAnimationEnd).toHaveBeenCalledTimes(1));
  // The closing direction for Right is negative: 20 - 300 = -280.
  expect(position).toBe(-280);
  // A closed one stays so while its place changes.
  await view.render(draw(true, 30));
  // The state is still closed, so the new place is 30 - 300 = -270, reached without a spring.
  expect(position).toBe(-270);
  await view.render(draw(true, 20));
  await view.render(draw(false, 20));
  await waitFor(() => expect(position).toBe(20));
  expect(onCloseChange.mock.calls).toEqual([[false], [true], [false]]);
  // Neither the shifts of the closed panel nor the opening may count as a finished closing.
  expect(onCloseAnimationEnd).toHaveBeenCalledTimes(1);
  await view.unmount();
});

it('goes on when a tap has caught it on its way', async () => {
  const onCloseAnimationEnd = vi.fn();
  const draw = (closed: boolean) => (
    <SwipeTrack swipeOrigin={Direction.Up} {...{closed, onCloseAnimationEnd}}>
      {({panResponder}) => <View testID="anchor" {...panResponder} />}
    </SwipeTrack>
  );
  const view = await mount(draw(false));
  const findAnchor = () => view.host.querySelector('[data-testid=anchor]');
  await waitFor(() => expect(findAnchor()).not.toBeNull());
  await view.update(draw(true));
  // Pressing stops the running spring and releasing without movement is a tap. Unless the release
  // started the spring again, the closing would never finish and its callback never come.
  for (const type of ['mousedown', 'mouseup'])
    findAnchor()?.dispatchEvent(new MouseEvent(type, {bubbles: true}));
  await waitFor(() => expect(onCloseAnimationEnd).toHaveBeenCalledTimes(1));
  await view.unmount();
});
