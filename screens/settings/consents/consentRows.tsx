/*
 * Draws one consent as a row, either with a button for reading or with a switch. Both kinds share
 * `useFullText`, which holds the popup with the whole text and the function that opens it. The
 * optional row keeps the position of its switch itself and reports each flip to its parent.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import type {StyleProp, ViewStyle} from 'react-native';
import {RichTextPopup} from '@/components/kit/richText';
import {SettingsClickableOptionContent} from '@/components/settings/SettingsClickableOptionContent';
import {WizardToggleSwitch} from '@/components/settings/WizardToggleSwitch';
import {isMobile} from '@/foundation/platform';
import ConsentReadMoreButton from './ConsentReadMoreButton';

interface RowProps {
  title: string;
  description: string | undefined;
  fullText: string | undefined;
  style?: StyleProp<ViewStyle>;
}

/**
 * Without a full text, undefined or empty, `popup` is null. The optional row uses that to leave
 * out its "read more" button as well.
 */
function useFullText({title, fullText}: RowProps) {
  const [isShown, setShown] = useState(false);
  const popup = fullText ? (
    <RichTextPopup visible={isShown} title={title} content={fullText} onClose={() => setShown(false)} />
  ) : null;
  return {popup, show: () => setShown(true)};
}

export function MandatoryConsentComponent(props: RowProps) {
  const {t} = useTranslation();
  const {popup, show} = useFullText(props);
  return (
    <>
      <SettingsClickableOptionContent
        title={props.title}
        description={props.description}
        descriptionNumberOfLines={isMobile ? 1 : undefined}
        buttonLabel={t('settings.consents.readMore')}
        onPress={show}
        style={props.style}
      />
      {popup}
    </>
  );
}

interface OptionalProps extends RowProps {
  name: string;
  /** The first position of the switch. */
  value: boolean;
  /**
   * Gets the position after the flip, not the one before it.
   */
  onToggle: (name: string, accepted: boolean) => void;
}

export function OptionalConsentComponent({name, value, onToggle, ...row}: OptionalProps) {
  const {popup, show} = useFullText(row);
  // `value` is read only when the row is mounted. To make the switch take up another value, the
  // parent has to mount the row anew, which it does by changing its key.
  const [isOn, setOn] = useState(value);
  // Both calls use the same `isOn` of this render, so the parent is told exactly the position that
  // the switch now takes.
  const flip = () => {
    setOn(!isOn);
    onToggle(name, !isOn);
  };
  return (
    <>
      <WizardToggleSwitch
        title={row.title}
        message={row.description}
        messageAsDescription
        messageNumberOfLines={1}
        value={isOn}
        onPress={flip}
        style={row.style}
      >
        {popup && <ConsentReadMoreButton onPress={show} />}
      </WizardToggleSwitch>
      {popup}
    </>
  );
}
