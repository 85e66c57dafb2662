import {useState} from 'react';
import {Animated} from 'react-native';
import {commonOpacityAnimationConfig} from '@/components/kit/animation';
import {useChangeEffect, useComparedMemo, useDisposableCallback} from '@/foundation/hooks';
import {range} from '@/foundation/utils';
import {opacityChangeDuration, sectionOpacityChangeDuration} from './sectionLayout';
import {useIsSectionEntered, type SectionNotifier} from './SectionNotifier';

export enum TabsTransitionType {
  /** The new tab fades in before the old one fades out. */
  Sequence = 0,
  Parallel = 1,
}

interface Options {
  tabsCount: number;
  initialActiveTabIndex?: number | undefined;
  transitionType?: TabsTransitionType | undefined;
  /** With it the active tab shows only while its section is in view. */
  transitionStateChangeNotifier?: SectionNotifier | undefined;
  onStart?: (() => void) | undefined;
  onFinished?: (() => void) | undefined;
}

/** The cross-fade between layers of which one is shown. */
export function useTabsOpacities(options: Options) {
  const {tabsCount, initialActiveTabIndex = 0, transitionType = TabsTransitionType.Parallel} = options;
  const isEntered = useIsSectionEntered(options.transitionStateChangeNotifier);
  const [activeTabIndex, setActiveTabIndex] = useState(initialActiveTabIndex);
  const getTarget = (index: number) => (isEntered && index === activeTabIndex ? 1 : 0);
  const tabsOpacities = useComparedMemo(
    () => range(tabsCount).map(index => new Animated.Value(getTarget(index))),
    [tabsCount],
  );
  const reportFinished = useDisposableCallback(() => options.onFinished?.());

  const fade = (duration: number, onEnd?: () => void) => {
    const fades = tabsOpacities.map((value, index) =>
      Animated.timing(value, {...commonOpacityAnimationConfig, toValue: getTarget(index), duration}),
    );
    const active = fades.splice(activeTabIndex, 1);
    const combine = transitionType === TabsTransitionType.Sequence ? Animated.sequence : Animated.parallel;
    // A fade that is interrupted leaves the report to the one that took over.
    combine([...active, ...fades]).start(({finished}) => finished && onEnd?.());
  };
  useChangeEffect(() => fade(sectionOpacityChangeDuration), [isEntered]);
  useChangeEffect(() => {
    if (!isEntered) return;
    options.onStart?.();
    fade(opacityChangeDuration, reportFinished);
  }, [activeTabIndex]);

  return {activeTabIndex, setActiveTabIndex, tabsOpacities};
}
