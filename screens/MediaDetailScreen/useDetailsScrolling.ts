import {useRef} from 'react';
import {Animated, type ScrollView} from 'react-native';
import {useScreenInfo} from '@/components/kit/contexts';
import {useAwaitIdleScroll} from '@/components/mediadetails/sections/useAwaitIdleScroll';
import {useFocusParent} from '@/foundation/focus';
import {useFunction, useLazyValue} from '@/foundation/hooks';
import {isTV} from '@/foundation/platform';
import {hideButtonAnimationLength, showButtonAnimationLength} from '@/foundation/ui/constants';

const scrollEventThrottle = 16;

type Section = 'top' | 'related';

/** On a television the content follows the focus between the top section and the related one; a mouse has its wheel. */
export function useDetailsScrolling(hasRecommendations: boolean) {
  const {height} = useScreenInfo().size;
  const scrollView = useRef<ScrollView>(null);
  const contentHeight = useRef(0);
  const seeMoreOpacity = useLazyValue(() => new Animated.Value(1));
  const {reportScroll, awaitIdleScroll} = useAwaitIdleScroll(scrollEventThrottle);
  const [onTopSectionReady, focusTopSection] = useFocusParent();
  const [onRelatedSectionReady, focusRelatedSection] = useFocusParent();

  const scrollTo = (y: number) => {
    if (isTV) scrollView.current?.scrollTo({y: Math.max(0, y), animated: true});
  };
  const fadeSeeMore = (toValue: number, duration: number) =>
    Animated.timing(seeMoreOpacity, {toValue, duration, useNativeDriver: false}).start();

  // The focus waits for the scrolling, so that it lands on what can be seen; a viewer who has gone on keeps it.
  const destination = useRef<Section | undefined>(undefined);
  const goTo = async (section: Section) => {
    destination.current = section;
    scrollTo(section === 'top' ? 0 : contentHeight.current - height);
    await awaitIdleScroll();
    if (destination.current === section) (section === 'top' ? focusTopSection : focusRelatedSection)();
  };

  return {
    scrollViewProps: {
      ref: scrollView,
      scrollEventThrottle,
      onScroll: reportScroll,
      onContentSizeChange: useFunction((_width: number, measured: number) => {
        contentHeight.current = measured;
      }),
    },
    seeMoreOpacity,
    onTopSectionReady,
    onRelatedSectionReady,
    scrollToTop: useFunction(() => scrollTo(0)),
    scrollToHeaderBottom: useFunction(() =>
      scrollTo(contentHeight.current - (hasRecommendations ? 2 : 1) * height),
    ),
    onTopSectionEnter: useFunction(() => {
      destination.current = undefined;
      fadeSeeMore(1, showButtonAnimationLength);
    }),
    onTopSectionEscape: useFunction(() => fadeSeeMore(0, hideButtonAnimationLength)),
    onRelatedSectionOpen: useFunction(() => void goTo('related')),
    onRelatedSectionClose: useFunction(() => void goTo('top')),
  };
}
