import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {ButtonSize} from '@/components/kit/buttons';
import {PopupAction, popupDefaultActions, popupReversedActions} from '@/components/kit/popups';
import {SelectionPopup} from '@/components/kit/selectors/SelectionPopup';
import type {OptionSection, SelectionOption} from '@/components/kit/selectors/SelectionPopupProps';
import {createStyles} from '@/components/kit/styling';
import {useScreenInfo} from '@/foundation/hooks';
import {isBigScreen, isPhone, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getOptionText} from './optionLabels';
import {RecordingOptions, type RecordingOptionsProps} from './RecordingOptions';

const buttons = isBigScreen ? popupDefaultActions : popupReversedActions;
const oneColumn = {columnCount: 1, buttonWidth: 250};
const styles = createStyles({
  button: {minWidth: isTablet ? 160 : dimensions.popup.button.width},
  // The margins keep it from the full width that buttons have in a column.
  buttonInColumn: {width: oneColumn.buttonWidth, marginHorizontal: 'auto'},
});

const toSections = (options: readonly SelectionOption[], buttonSize?: ButtonSize): OptionSection[] =>
  options.length ? [{options, center: true, buttonSize}] : [];

interface Props extends RecordingOptionsProps {
  visible: boolean;
  loading: boolean;
  recordOptions: readonly SelectionOption[];
  /** Cancelling and deleting. */
  actions: readonly SelectionOption[];
  positiveLabel: string;
  customTitle?: string | undefined;
  onPositive: () => void;
  onCancel: () => void;
  onClose: () => void;
}

export const RecordingConfigPopup = memo(function RecordingConfigPopup({
  visible,
  loading,
  recordOptions,
  actions,
  positiveLabel,
  customTitle,
  onPositive,
  onCancel,
  onClose,
  ...options
}: Props) {
  const {t} = useTranslation();
  const isColumn = useScreenInfo().orientation.isPortrait && isPhone;
  return (
    <SelectionPopup
      {...{visible, loading}}
      {...(isColumn && oneColumn)}
      title={customTitle ?? getOptionText(t, 'titles.default')}
      centerFirstRow
      shouldWaitForButtons={!loading && recordOptions.length > 0}
      sections={[
        ...toSections(recordOptions),
        {type: 'custom', renderSection: () => <RecordingOptions {...options} />},
        ...toSections(actions, ButtonSize.M),
      ]}
      popupProps={{
        actions: buttons,
        actionsSeparator: true,
        // Three options side by side.
        width: isBigScreen ? 1200 : undefined,
        positiveLabel,
        menuButtonDisabled: buttons.map(button => loading && button === PopupAction.POSITIVE),
        menuButtonStyle: !isBigScreen && (isColumn ? styles.buttonInColumn : styles.button),
        onPositive,
        onNegative: onCancel,
        onModalClose: onClose,
      }}
    />
  );
});
RecordingConfigPopup.displayName = 'RecordingConfigPopup';
