import type {ReactNode} from 'react';
import {FadingView} from '@/components/kit/animation/FadingView';
import {fadingLayer} from '@/components/kit/animation/layers';
import {opacityAnimationDuration} from '@/foundation/ui/constants';

/** Around a part of a row that may be faded; nothing where `visible` is not given. */
export const Fade = ({visible, children}: {visible: boolean | undefined; children: ReactNode}) =>
  visible === undefined ? (
    children
  ) : (
    <FadingView opacity={Number(visible)} duration={opacityAnimationDuration} style={fadingLayer}>
      {children}
    </FadingView>
  );
