/*
 * Wraps the page in a swipe recognizer on mobile devices when there are at least two pages, and
 * otherwise returns the children alone. Two lists of directions decide which swipes go back and
 * which go forward, and together they form the set that the recognizer is given.
 */
import type {ComponentProps} from 'react';
import {GestureRecognizerView} from '@/components/kit/gestures/GestureRecognizerView';
import {defaultStyles} from '@/components/kit/styling';
import {isMobile} from '@/foundation/platform';
import {Direction} from '@/foundation/ui/constants';
import {requestNeighbour, type PageNavigatorProps} from './PageNavigatorProps';

const {Up, Down, Left, Right} = Direction;

interface Props
  extends PageNavigatorProps, Pick<ComponentProps<typeof GestureRecognizerView>, 'gestureRecognitionInsets'> {
  previousPageOn?: readonly Direction[];
  nextPageOn?: readonly Direction[];
}

/** On phones and tablets: swipes turn the page. */
export const GesturePageNavigator = ({
  previousPageOn = [Up, Left],
  nextPageOn = [Down, Right],
  gestureRecognitionInsets,
  children,
  ...paging
}: Props) => {
  if (!isMobile || paging.numberOfPages < 2) return children;
  // The list for going back is checked first, so a direction found in both turns to the previous
  // page; one found in neither does nothing.
  const onSwipe = (direction: Direction) => () => {
    if (previousPageOn.includes(direction)) requestNeighbour(paging, -1);
    else if (nextPageOn.includes(direction)) requestNeighbour(paging, 1);
  };
  return (
    <GestureRecognizerView
      style={defaultStyles.flex1}
      becomeResponderOnTouchStart
      directions={[...previousPageOn, ...nextPageOn]}
      gestureRecognitionInsets={gestureRecognitionInsets}
      onSwipeUp={onSwipe(Up)}
      onSwipeDown={onSwipe(Down)}
      onSwipeLeft={onSwipe(Left)}
      onSwipeRight={onSwipe(Right)}
    >
      {children}
    </GestureRecognizerView>
  );
};
