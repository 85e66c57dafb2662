/*
 * Builds a blurred overlay from a back button, a title and optional content. It keeps no open
 * state: the back button and the overlay itself are both given onClose, and the parent must then
 * stop rendering it.
 */
import type {ReactNode} from 'react';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {SectionBackButton} from '../sections/SectionBackButton';
import {BlurOverlay} from '../views/BlurOverlay';

const stylesUpdater = new StylesUpdater(({fullScreenOverlay}) =>
  createStyles({
    title: {color: fullScreenOverlay.label, textAlign: 'center', marginTop: 64},
    message: {color: fullScreenOverlay.message, textAlign: 'center', marginTop: 272},
  }),
);

interface Props {
  title: string;
  /**
   * When it is missing or empty no text is rendered, and the children follow the title directly.
   */
  message?: string | undefined;
  onClose: () => void;
  children?: ReactNode;
}

/** A way back, a title, and under it a message or other content. */
export function MessageOverlay({title, message, onClose, children}: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <BlurOverlay testID="message_overlay" onClose={onClose}>
      <SectionBackButton onPress={onClose} />
      <ZelvoText textType={TextType.FullScreenOverlay} style={styles.title} testID="title">
        {title}
      </ZelvoText>
      {message ? (
        <ZelvoText textType={TextType.Title2} style={styles.message} testID="message">
          {message}
        </ZelvoText>
      ) : null}
      {children}
    </BlurOverlay>
  );
}
