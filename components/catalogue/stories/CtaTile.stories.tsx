/*
 * Shows the tile with one made-up title and the drawn hero picture, which serves as both poster
 * and placeholder. The tile's callbacks and the entry of focus are logged by name.
 */
import {FocusParent} from '@/components/kit/focus';
import {CtaTile, type CtaTileProps} from '@/components/mediaplayer/cta/CtaTile';
import {Cta, Genre, Picture} from '@/foundation/domain';
import {heroPicture} from '../pictures';
import {defineStory, type LogAction} from './defineStory';
import {storyContainer} from './storyPieces';

type Args = Pick<CtaTileProps, 'cta' | 'posterPlaceholderUrl'>;

/**
 * Encoded because the drawing's colours contain #, which would otherwise end the data address
 * early.
 */
const address = `data:image/svg+xml,${encodeURIComponent(heroPicture)}`;

/**
 * Calling log with a name gives a handler, hence the second pair of brackets for focus.
 */
const CtaTileStory = ({args, log}: {args: Args; log: LogAction}) => (
  <FocusParent style={storyContainer} onFocusEnter={() => log('onFocus')()}>
    <CtaTile {...args} onPress={log('onPress')} onClose={log('onClose')} />
  </FocusParent>
);

export const ctaTileStory = defineStory<Args>({
  title: 'CtaTile',
  Component: CtaTileStory,
  getBase: () => ({
    cta: Object.assign(new Cta('5d1c7f0e-3b52-4a8e-9c46-0f2a7b9e6d13', 'Test CTA title'), {
      duration: 5400,
      genres: [new Genre('0', 'Action')],
      pictures: [new Picture('image', address, 221, 228, 'png')],
    }),
    posterPlaceholderUrl: address,
  }),
  variants: {Default: {}},
});
