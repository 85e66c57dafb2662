import type {ComponentProps} from 'react';
import {ReanimatedScrollContainer} from '@/components/kit/animation';
import {isWeb} from '@/foundation/platform';

export const glideDuration = 120;

/**
 * A browser moves such a layer by itself, apart from the script. It must stay a layer between two moves, or each
 * key would paint all of it twice; and so it is only as large as what is drawn in it, not as the guide.
 */
const gliding: object = {willChange: 'transform', maxWidth: '100%', maxHeight: '100%'};
const transition = `transform ${glideDuration}ms ease-out`;

interface Props extends ComponentProps<typeof ReanimatedScrollContainer> {
  /** Its position jumps, and it follows. */
  glides?: boolean | undefined;
}

export const GridLayer = ({glides = false, ...container}: Props) => (
  <ReanimatedScrollContainer
    {...container}
    {...(glides && isWeb && {webTransition: transition, contentStyle: gliding})}
  />
);
