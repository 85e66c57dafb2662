import type {ComponentProps} from 'react';
import {NotificationsIndicator} from '@/components/header/NotificationsIndicator';
import {IconButton} from '@/components/kit/inputs/IconButton';
import {createStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {iconButtonMargin} from './barLayout';

const buttonSize = dimensions.icon.large;
const styles = createStyles({button: {width: buttonSize}, spaced: {marginHorizontal: iconButtonMargin}});

interface Props extends Omit<
  ComponentProps<typeof IconButton>,
  'buttonSize' | 'menuIconSelectionBorderSize'
> {
  /** Of its tab. */
  name: string;
  text: string;
  hasMargins?: boolean;
}

export const STBMenuIconButton = ({name, text, hasMargins = true, ...button}: Props) => (
  <IconButton
    {...button}
    buttonSize={buttonSize}
    menuIconSelectionBorderSize={5}
    buttonStyle={[styles.button, hasMargins && styles.spaced]}
    description={text}
    debugName={`STBMenuIconButton.${name}`}
  />
);

/** The bell with its count; only a launcher shows it while there is nothing to count. */
export const NotificationsMenuIconButton = ({count, ...button}: Props & {count: number}) =>
  (count > 0 || mw.configuration.isLauncher) && (
    <STBMenuIconButton
      {...button}
      renderImageOverlay={() => <NotificationsIndicator notificationsCount={count} />}
    />
  );
