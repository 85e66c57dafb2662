/*
 * Sets a setting's name beside a control and finds a place for its message. The message goes
 * either into SettingsLabel as the description, next to the control, or into an area of its own
 * below the row. In both places the result of renderMessage comes first and the plain message is
 * the fallback.
 */
import type {ReactNode} from 'react';
import {View, type StyleProp, type TextStyle, type ViewStyle} from 'react-native';
import {FocusParent} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {SettingsLabel} from './SettingsLabel';

const {margins, opacity} = dimensions;

const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
    disabled: {opacity: opacity.low},
    messageArea: {marginTop: margins.xsmall, marginBottom: margins.large},
    message: {color: settingsScreen.profile.wizard.label},
  }),
);

/**
 * The messageStyle applies only to the plain message below the row; as a description the message
 * keeps the style of SettingsLabel.
 */
export interface WizardLabelProps {
  title?: string | undefined;
  message?: string | undefined;
  renderMessage?: (() => ReactNode) | undefined;
  messageStyle?: StyleProp<TextStyle>;
  /** Beside the control, not under the whole row; the rule on big screens. */
  messageAsDescription?: boolean | undefined;
  messageNumberOfLines?: number | undefined;
  labelStyle?: StyleProp<ViewStyle>;
  disabled?: boolean | undefined;
  required?: boolean | undefined;
  style?: StyleProp<ViewStyle>;
  /** The control at the end of the row. */
  children?: ReactNode;
}

/** A row of a setting's name, its control and a message. */
export function WizardLabel(props: WizardLabelProps) {
  // The platform decides only when messageAsDescription is undefined; an explicit false puts the
  // message below the row on big screens too.
  const {title, message, renderMessage, messageAsDescription = isBigScreen, messageNumberOfLines} = props;
  const styles = useStyles(stylesUpdater);
  const plainMessage = message ? (
    <ZelvoText
      textType={TextType.SettingsDescription}
      numberOfLines={messageNumberOfLines}
      style={[styles.message, props.messageStyle]}
    >
      {message}
    </ZelvoText>
  ) : null;

  // The dimming is set once, around name, control and message. SettingsLabel isn't told of it,
  // because nested opacities multiply: 0.5 within 0.5 would show as 0.25. The area below the row
  // is rendered even without a message, so its margins still space the rows.
  return (
    <FocusParent style={[props.disabled && styles.disabled, props.style]}>
      <View style={styles.row}>
        <SettingsLabel
          label={title}
          required={props.required}
          style={props.labelStyle}
          {...(messageAsDescription && {
            description: message,
            renderDescription: renderMessage,
            descriptionNumberOfLines: messageNumberOfLines,
          })}
        />
        {props.children}
      </View>
      {!messageAsDescription && <View style={styles.messageArea}>{renderMessage?.() || plainMessage}</View>}
    </FocusParent>
  );
}
