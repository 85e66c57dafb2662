/*
 * Popup in which the user adds free text to a chosen reason and submits both. The text lives in
 * this component's state, so it survives `visible` going false but not a remount; a parent that
 * wants an empty field for another reason has to change the `key`. Choice, sending and closing
 * belong to the parent, reached through the callbacks. On iOS tablets the container keeps the
 * height of its first layout: laid out at 600 and then at 400 above the keyboard, it is still
 * given 600.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {Keyboard, Pressable, View} from 'react-native';
import {Popup, popupReversedActions} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {SettingsButton} from '@/components/settings/SettingsButton';
import {isIOS, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {FeedbackReason} from '@/mw/cms/model/Component';
import {renderReasonText} from './renderReasonText';
import {TextArea} from './TextArea';

const {margins} = dimensions;

const stylesUpdater = new StylesUpdater(({settingsScreen: {feedback}}) =>
  createStyles({
    reason: {
      alignItems: 'center',
      gap: margins.small,
      padding: margins.medium,
      marginBottom: margins.medium,
      borderRadius: 8,
      backgroundColor: feedback.reasonsSelect,
    },
    text: {color: feedback.text, textAlign: 'center'},
  }),
);

interface Props {
  /**
   * May be undefined while the popup is hidden; submitting then does nothing.
   */
  reason: FeedbackReason | undefined;
  visible: boolean;
  /**
   * Also blocks the button that changes the reason, so that it stays the one being sent.
   */
  isSending: boolean;
  onChangeTypePress: () => void;
  /**
   * Shared by the negative button and the modal's own close.
   */
  onClose: () => void;
  /**
   * `details` is '' when nothing was typed; an empty text is not held back here.
   */
  onSubmit: (reason: FeedbackReason, details: string) => void;
}

/** Takes a text for the chosen reason; hidden, it keeps what was typed. */
export function FeedbackReasonDetailsPopup(props: Props) {
  const {reason, visible, isSending, onChangeTypePress, onClose, onSubmit} = props;
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const [details, setDetails] = useState('');
  // It would shrink under the keyboard.
  const [fixedHeight, setFixedHeight] = useState<number>();
  // Empty for a missing reason as well, since `renderReasonText` turns whatever is not a string
  // into ''. The description is then left out.
  const description = renderReasonText(reason?.['description'], t);

  return (
    <Popup
      visible={visible}
      title={t('settings.feedbackForm.sendFeedback')}
      actions={popupReversedActions}
      positiveLabel={t('common.submit')}
      menuButtonDisabled={[isSending]}
      onPositive={() => reason && onSubmit(reason, details)}
      onNegative={onClose}
      onModalClose={onClose}
      containerStyle={fixedHeight !== undefined && {height: fixedHeight}}
      onLayout={({nativeEvent}) =>
        isIOS && isTablet && setFixedHeight(fixedHeight ?? nativeEvent.layout.height)
      }
    >
      <Pressable focusable={false} onPress={() => Keyboard.dismiss()}>
        <View style={styles.reason}>
          <ZelvoText textType={TextType.TileTitle} style={styles.text}>
            {renderReasonText(reason?.name, t)}
          </ZelvoText>
          {description !== '' && (
            <ZelvoText textType={TextType.FormLabel} style={styles.text}>
              {description}
            </ZelvoText>
          )}
          <SettingsButton
            text={t('settings.feedbackForm.changeReasonButton')}
            disabled={isSending}
            onPress={onChangeTypePress}
          />
        </View>
      </Pressable>
      <TextArea
        numberOfLines={8}
        placeholder={t('settings.feedbackForm.detailsPlaceholder')}
        textAlignVertical="top"
        value={details}
        onChangeText={setDetails}
        testID="input_feedback_details"
      />
    </Popup>
  );
}
