import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {popupReversedActions} from '@/components/kit/popups';
import {SelectionPopup} from '@/components/kit/selectors';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {useLocalized} from '@/i18n';

/** By the keys of their texts. */
export enum UnratedContentOption {
  Allow = 'settings.parentalControl.allow',
  RequestPin = 'settings.parentalControl.requestPin',
}

export const getUnratedOption = (isBlocked: boolean | undefined): UnratedContentOption =>
  isBlocked ? UnratedContentOption.RequestPin : UnratedContentOption.Allow;

interface Props {
  title: string;
  blockUnrated: boolean | undefined;
  onConfirm: (blockUnrated: boolean) => void;
  onClose: () => void;
}

/** Whether content without a rating takes the PIN. Mounted while it is open. */
export function ParentalControlUnratedSelectionPopup({title, blockUnrated, onConfirm, onClose}: Props) {
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  const [choice, setChoice] = useState(getUnratedOption(blockUnrated));
  const options = Object.values(UnratedContentOption).map(option => ({
    key: option,
    text: toUpperCase(t(option)),
    selected: option === choice,
    focusPriority: option === choice ? 1 : 0,
    onPress: () => setChoice(option),
  }));
  return (
    <SelectionPopup
      visible
      title={title}
      sections={[{options, center: true}]}
      columnCount={isPhone ? 1 : 2}
      buttonWidth={isPhone ? 260 : dimensions.popup.button.language.minWidth}
      onClose={onClose}
      popupProps={{
        actions: popupReversedActions,
        positiveLabel: t('common.ok'),
        negativeLabel: t('common.cancel'),
        onPositive: () => onConfirm(choice === UnratedContentOption.RequestPin),
      }}
    />
  );
}
