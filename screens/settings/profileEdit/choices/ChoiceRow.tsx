import {useState} from 'react';
import {IconType} from '@/components/kit/icons';
import {ModalSelect} from '@/components/kit/pickers';
import {ModalTestID} from '@/components/kit/popups';
import {SelectionPopup} from '@/components/kit/selectors';
import {SettingsClickableOptionContent} from '@/components/settings/SettingsClickableOptionContent';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {useLocalized} from '@/i18n';

interface Props {
  /** Names the row and its chooser in their test ids. */
  type: string;
  title: string;
  description?: string;
  values: readonly string[];
  value: string;
  getLabel: (value: string) => string;
  upperCaseOptions?: boolean;
  onChange: (value: string) => void;
}

/** A setting whose button shows the chosen value and opens the choice of all. */
export function ChoiceRow({
  type,
  title,
  description,
  values,
  value: chosen,
  getLabel,
  upperCaseOptions,
  onChange,
}: Props) {
  const {toUpperCase} = useLocalized();
  const [isOpen, setOpen] = useState(false);
  const chooser = {title, visible: isOpen, onClose: () => setOpen(false)};
  const choose = (value: string) => {
    setOpen(false);
    if (value !== chosen) onChange(value);
  };
  const toButton = (value: string) => ({
    key: value,
    text: upperCaseOptions ? toUpperCase(getLabel(value)) : getLabel(value),
    selected: value === chosen,
    focusPriority: value === chosen ? 1 : 0,
    onPress: () => choose(value),
  });

  return (
    <>
      <SettingsClickableOptionContent
        {...{type, title, description}}
        buttonLabel={getLabel(chosen)}
        onPress={() => setOpen(true)}
      />
      <ModalTestID id={`modal_${type.toLowerCase()}`}>
        {isBigScreen ? (
          <SelectionPopup
            {...chooser}
            sections={[{options: values.map(toButton), center: true}]}
            buttonWidth={dimensions.popup.button.language.minWidth}
          />
        ) : (
          <ModalSelect
            {...chooser}
            options={values.map(value => ({key: value, value, label: getLabel(value)}))}
            value={chosen}
            selectedOptionIcon={IconType.Check}
            onChange={choose}
          />
        )}
      </ModalTestID>
    </>
  );
}
