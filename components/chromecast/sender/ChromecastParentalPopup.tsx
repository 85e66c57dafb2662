/*
 * Asks what to do about playback blocked by parental control. Unlocking, stopping and closing are
 * each passed on to the owner, which runs the authorisation and talks to the receiver.
 */
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {Popup, PopupAction} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';

/**
 * Neutral unlocks and negative stops the playback, although the negative label's key speaks of
 * cancelling. Leaving the popup without either goes through `onClose`. Kept outside the component,
 * the array stays the same between renders.
 */
const actions = [PopupAction.NEUTRAL, PopupAction.NEGATIVE];
const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({text: {color: popup.text, textAlign: 'center'}}),
);

interface Props {
  visible: boolean;
  onProfileSelect: () => void;
  onStopPlayback: () => void;
  onClose: () => void;
}

/** The receiver hides what it plays: unlock it, or stop it. */
export function ChromecastParentalPopup({visible, onProfileSelect, onStopPlayback, onClose}: Props) {
  const styles = useStyles(stylesUpdater);
  const {t} = useTranslation();
  return (
    <Popup
      {...{visible, actions, onClose}}
      title={t('chromecast.parentalControl.title')}
      icon={IconType.ParentalControl}
      neutralLabel={t('chromecast.parentalControl.neutralButton')}
      negativeLabel={t('chromecast.parentalControl.cancelButton')}
      onNeutral={onProfileSelect}
      onNegative={onStopPlayback}
    >
      <ZelvoText textType={TextType.DialogMessage} style={styles.text}>
        {t('chromecast.parentalControl.description')}
      </ZelvoText>
    </Popup>
  );
}
