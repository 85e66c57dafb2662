/*
 * Shows one configuration entry: its key, its value in force and, where they apply, the override
 * and the change still waiting for a restart. It holds no state; restore and edit are passed to
 * the caller with the entry's key.
 */
import type {ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {FocusParent} from '@/components/kit/focus';
import {useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {describeValue} from './configEntries';
import {overrideStyles, overrideTexts as texts} from './overrideStyles';

interface Props {
  entryKey: string;
  entryValue: unknown;
  overridden: boolean;
  pending: boolean;
  /**
   * Undefined while pending is set means that the override is being taken back.
   */
  pendingValue: unknown;
  showRestoreButton: boolean;
  onRestore: (key: string) => void;
  onEdit: (key: string) => void;
}

export function ConfigEntryView({entryKey, entryValue, pendingValue, ...props}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(overrideStyles);
  // Used for two lines: in an overridden entry the value in force is the override itself.
  const value = describeValue(entryKey, entryValue);
  const warn = (text: string) => (
    <ZelvoText textType={TextType.Callout} style={styles.warning}>
      {text}
    </ZelvoText>
  );
  // Captions are the last part of a translation key, so 'key' is looked up under the shared
  // prefix.
  const line = (caption: string, content: ReactNode, note?: ReactNode) => (
    <ZelvoText textType={TextType.Callout} numberOfLines={1} style={styles.text}>
      <ZelvoText
        textType={TextType.Callout}
        style={styles.caption}
      >{`${t(`${texts}.${caption}`)}: `}</ZelvoText>
      {content}
      {note}
    </ZelvoText>
  );
  const button = (text: string, onPress: (key: string) => void) => (
    <ZelvoButton
      theme={ZelvoButtonTheme.Secondary}
      text={t(`${texts}.${text}`)}
      onPress={() => onPress(entryKey)}
    />
  );
  // Tells a pending restoration from a pending new value, which gets the request to reload in
  // brackets.
  const note =
    pendingValue === undefined ? t(`${texts}.restoreOriginalValue`) : ` (${t(`${texts}.reloadAppToApply`)})`;

  return (
    <FocusParent style={styles.entry}>
      <View style={styles.lines}>
        {line('key', entryKey)}
        {line('actualValue', value)}
        {props.overridden && line('overrideValue', warn(value))}
        {props.pending && line('pendingValue', describeValue(entryKey, pendingValue), warn(note))}
      </View>
      <View style={styles.buttons}>
        {props.showRestoreButton && button('restore', props.onRestore)}
        {button('edit', props.onEdit)}
      </View>
    </FocusParent>
  );
}
