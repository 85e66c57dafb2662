import {useState} from 'react';
import type {LayoutChangeEvent} from 'react-native';
import {doNothing, zeroSize} from '@/foundation/core/functions';
import {useDisposableCallback} from './disposal';
import {useSynchronizedState} from './properties';

type Size = {width: number; height: number};
type OnLayout = (event: LayoutChangeEvent) => void;
type ViewLayout = Size & {top: number; left: number; x: number; y: number};

const startLayout: ViewLayout = {top: 0, left: 0, height: 0, width: 0, x: 0, y: 0};

/** Where the view lies; to be given to it as its layout handler. */
export const useViewLayout = (): [ViewLayout, OnLayout] => {
  const [layout, setLayout] = useState(startLayout);
  const onLayout = useDisposableCallback(({nativeEvent}: LayoutChangeEvent) =>
    setLayout({...startLayout, ...nativeEvent.layout}),
  );
  return [layout, onLayout];
};

export const useViewSize = (): [Size, OnLayout] => {
  const [{width, height}, onLayout] = useViewLayout();
  return [{width, height}, onLayout];
};

export const useContentSize = (): [Size, OnLayout] => {
  const [size, setSize] = useState<Size>(zeroSize);
  const onLayout = useDisposableCallback(({nativeEvent: {layout}}: LayoutChangeEvent) =>
    setSize({width: layout.width, height: layout.height}),
  );
  return [size, onLayout];
};

/** The greatest width seen, with an extra on top that a later width must exceed as well. */
export const useMaxWidth = (
  extraWidth = 0,
  onChange: (width: number) => void = doNothing,
): [width: number, onLayout: OnLayout] => {
  // Many views measured at once share the handler: each must see what the one before it has set.
  const [{state: maxWidth, getStateSync}, setMaxWidth] = useSynchronizedState(extraWidth);
  const onLayout = useDisposableCallback(({nativeEvent: {layout}}: LayoutChangeEvent) => {
    if (layout.width <= getStateSync()) return;
    setMaxWidth(layout.width + extraWidth);
    onChange(layout.width + extraWidth);
  });
  return [maxWidth, onLayout];
};
