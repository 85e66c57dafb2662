/*
 * Lists the feedback reasons as buttons, of which one can be marked, and sends the marked one from
 * the footer. The choice lives here, while progress and outcome come from `useSendFeedback`, whose
 * state disables the buttons and the footer during a request and feeds the result popup. Closing
 * that popup resets the sending alone, so the marked reason stays and can be sent again.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ScrollView} from 'react-native';
import {IconType} from '@/components/kit/icons';
import {listViewHorizontalSpace} from '@/components/kit/lists/basic';
import {createStyles} from '@/components/kit/styling';
import {SettingsDetails} from '@/components/settings/SettingsDetails';
import {SettingsDetailsHeader} from '@/components/settings/SettingsDetailsHeader';
import type {FeedbackReason} from '@/mw/cms/model/Component';
import {FeedbackReasonButton} from './FeedbackReasonButton';
import {FeedbackSubmitPopup} from './FeedbackSubmitPopup';
import {useSendFeedback} from './useSendFeedback';

const styles = createStyles({reasons: {paddingHorizontal: listViewHorizontalSpace}});

/** One reason is chosen and sent, without a text. */
export function SettingsFeedbackReasonsGrosso({reasons}: {reasons: readonly FeedbackReason[]}) {
  const {t} = useTranslation();
  // Holds the pressed object, but the mark is matched by `reportedName`, which is also the React
  // key. Names must therefore be unique in the list: two reasons sharing one would both be marked.
  const [selected, setSelected] = useState<FeedbackReason>();
  const sending = useSendFeedback();
  return (
    <SettingsDetails
      title={t('settings.feedback')}
      header={<SettingsDetailsHeader icon={IconType.FeedbackBig} />}
      testID="screen_settings_feedback"
      footerAction={{
        text: t('settings.feedbackForm.sendFeedback'),
        disabled: !selected || sending.isLoading,
        loading: sending.isLoading,
        // Relies on `disabled` above, as nothing here checks that a reason is selected.
        onPress: () => void sending.callback(selected),
      }}
    >
      <ScrollView contentContainerStyle={styles.reasons} showsVerticalScrollIndicator={false}>
        {reasons.map(reason => (
          <FeedbackReasonButton
            key={reason.reportedName}
            reason={reason}
            selected={reason.reportedName === selected?.reportedName}
            disabled={sending.isLoading}
            onPress={setSelected}
          />
        ))}
      </ScrollView>
      <FeedbackSubmitPopup success={sending.isSuccess} error={sending.error} onClose={sending.resetState} />
    </SettingsDetails>
  );
}
