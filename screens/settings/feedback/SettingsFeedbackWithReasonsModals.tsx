/*
 * Leads through three popups: picking a reason, typing details, seeing the result. No step is
 * stored: without a selection the picker is open, with one the details, and an outcome replaces
 * them by the result. After an error `resetState` brings the details back under the same key, with
 * the typed text intact. Changing the type clears the selection and with it the key, so the text
 * is dropped.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ModalSelect} from '@/components/kit/pickers/ModalSelect';
import {useOnPageLeft} from '@/components/kit/popups/useOnPageLeft';
import type {FeedbackReason} from '@/mw/cms/model/Component';
import {FeedbackReasonDetailsPopup} from './FeedbackReasonDetailsPopup';
import {FeedbackSubmitPopup} from './FeedbackSubmitPopup';
import {renderReasonText} from './renderReasonText';
import {useSendFeedback} from './useSendFeedback';

interface Props {
  reasons: readonly FeedbackReason[];
  /**
   * Must make the parent stop rendering this component: with nothing selected, the picker is
   * visible.
   */
  onClose: () => void;
}

/** Under the finger: a reason, then a text, then the result. */
export function SettingsFeedbackWithReasonsModals({reasons, onClose}: Props) {
  const {t} = useTranslation();
  const [selected, setSelected] = useState<FeedbackReason>();
  const {isLoading, isSuccess, error, callback, resetState} = useSendFeedback();
  // Ends the whole flow, not just the current popup, and also runs when the page is left, so that
  // neither a choice nor an outcome remains.
  const finish = () => {
    resetState();
    setSelected(undefined);
    onClose();
  };
  // Closing an error only leads back to the text.
  useOnPageLeft(finish);
  // Keyed by `reportedName`, since labels are translated or free text and may coincide. The whole
  // reason is the value, so `onChange` can store it directly.
  const options = reasons.map(reason => ({
    key: reason.reportedName,
    label: renderReasonText(reason.name, t),
    value: reason,
  }));

  return (
    <>
      <ModalSelect
        visible={!selected}
        swipeable
        title={t('settings.feedbackForm.selectTitle')}
        options={options}
        onChange={setSelected}
        onClose={onClose}
      />
      <FeedbackReasonDetailsPopup
        key={selected?.reportedName ?? ''}
        reason={selected}
        visible={selected !== undefined && !isSuccess && !error}
        isSending={isLoading}
        onChangeTypePress={() => setSelected(undefined)}
        onClose={finish}
        onSubmit={(reason, details) => void callback(reason, details)}
      />
      <FeedbackSubmitPopup success={isSuccess} error={error} onClose={isSuccess ? finish : resetState} />
    </>
  );
}
