import {useRef, useState} from 'react';
import {IconType} from '@/components/kit/icons';
import {ModalSelect} from '@/components/kit/pickers';
import {ModalTestID} from '@/components/kit/popups';
import {SelectionPopup} from '@/components/kit/selectors';
import {SettingsClickableOptionContent} from '@/components/settings/SettingsClickableOptionContent';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {useLocalized} from '@/i18n';
import {useWriteQueue} from '../useWriteQueue';

interface Props {
  /** Names the row and its chooser in their test ids. */
  type: string;
  title: string;
  description?: string;
  values: readonly string[];
  initialValue: string;
  getLabel: (value: string) => string;
  upperCaseOptions?: boolean;
  /** May answer a promise: a choice that could not be saved is taken back. */
  onChange: (value: string) => Promise<void> | undefined | void;
  onFailure?: (failure: unknown) => void;
}

/** A setting whose button shows the chosen value and opens the choice of all. */
export function ChoiceRow({type, title, description, values, getLabel, ...props}: Props) {
  const {toUpperCase} = useLocalized();
  const [chosen, setChosen] = useState(props.initialValue);
  const stored = useRef(chosen);
  const enqueue = useWriteQueue();
  const [isOpen, setOpen] = useState(false);
  const chooser = {title, visible: isOpen, onClose: () => setOpen(false)};
  const choose = (value: string) => {
    setOpen(false);
    if (value === chosen) return;
    setChosen(value);
    enqueue(async () => {
      await props.onChange(value);
      stored.current = value;
    }).catch((failure: unknown) => {
      setChosen(now => (now === value ? stored.current : now));
      props.onFailure?.(failure);
    });
  };
  const toButton = (value: string) => ({
    key: value,
    text: props.upperCaseOptions ? toUpperCase(getLabel(value)) : getLabel(value),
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
