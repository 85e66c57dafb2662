/*
 * Draws one feedback reason as a rounded row with a circular mark and, while it is highlighted,
 * its description below. Presses go to the parent, which owns the choice and passes it back as
 * `selected`; the button itself keeps just its focus state. Name and description both run through
 * `renderReasonText`, so either may be a translation key or literal text.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import type {FeedbackReason} from '@/mw/cms/model/Component';
import {renderReasonText} from './renderReasonText';

const {margins} = dimensions;

/**
 * Later entries win in the style arrays, so a mark both focused and selected takes the selected
 * border. The mark is 30 wide with a radius of 15, hence a circle; its border of 3 leaves a centre
 * of 24, the selected one of 7 leaves 16.
 */
const stylesUpdater = new StylesUpdater(({settingsScreen: {feedback}}) => {
  const {indicator, background, text} = feedback.reasonButton;
  return createStyles({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: margins.large,
      padding: margins.medium,
      marginTop: margins.medium,
      borderRadius: 100,
      backgroundColor: background.unfocused,
    },
    rowFocused: {backgroundColor: background.focused},
    label: {color: text.unfocused, flexShrink: 1},
    labelFocused: {color: text.focused},
    description: {color: feedback.text, opacity: 0.5, margin: margins.medium},
    mark: {width: 30, height: 30, borderRadius: 15, borderWidth: 3, borderColor: indicator.default.border},
    markFocused: {borderColor: indicator.focused.border},
    markSelected: {
      borderWidth: 7,
      borderColor: indicator.selected.border,
      backgroundColor: indicator.selected.background,
    },
  });
});

/**
 * Has no state or press handling of its own, so the row around it must supply both flags.
 */
export function FeedbackReasonButtonIndicator({focused, selected}: {focused: boolean; selected: boolean}) {
  const styles = useStyles(stylesUpdater);
  return <View style={[styles.mark, focused && styles.markFocused, selected && styles.markSelected]} />;
}
FeedbackReasonButtonIndicator.displayName = 'ReasonButtonIndicator';

interface Props {
  reason: FeedbackReason;
  selected: boolean;
  disabled: boolean;
  onPress: (reason: FeedbackReason) => void;
}

export function FeedbackReasonButton({reason, selected, disabled, onPress}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // Updated where `isMobile` holds too, though `focused` then follows `selected` and ignores it.
  const [hasFocus, setFocused] = useState(false);
  // A finger chooses at once, without a focus before.
  const focused = isMobile ? selected : hasFocus;
  // Also the source of the test ID, which therefore changes with the language when the name is a
  // translation key.
  const label = renderReasonText(reason.name, t);
  // A description that is missing or not a string becomes '', and then no second text is rendered.
  const description = renderReasonText(reason['description'], t);
  return (
    <>
      <Interactive
        style={[styles.row, focused && styles.rowFocused]}
        disabled={disabled}
        onPress={() => onPress(reason)}
        onFocusStateChanged={setFocused}
        testID={`button_${StringUtils.humanCaseToSnakeCase(label)}`}
      >
        <FeedbackReasonButtonIndicator focused={focused} selected={selected} />
        <ZelvoText
          textType={TextType.FeedbackReasonButton}
          style={[styles.label, focused && styles.labelFocused]}
        >
          {label}
        </ZelvoText>
      </Interactive>
      {focused && description !== '' && (
        <ZelvoText textType={TextType.FormLabel} style={styles.description}>
          {description}
        </ZelvoText>
      )}
    </>
  );
}
