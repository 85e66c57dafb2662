/*
 * Lays out text fields and icon buttons with fixed props, so that their looks can be compared side
 * by side. The words come from the texts passed in, and the component holds no state. The fields
 * get an initial value or a placeholder but no change handler, so nothing typed reaches this
 * component.
 */
import {View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {
  BackButton,
  FocusableTextInput,
  IconButton,
  InlineBackButton,
  LabeledTextInput,
  menuIconSize,
} from '@/components/kit/inputs';
import {useStyles} from '@/components/kit/styling';
import {doNothing} from '@/foundation/core/functions';
import {dimensions} from '@/foundation/ui/dimensions';
import {lookStyles} from './lookStyles';
import {Sample} from './Sample';
import type {Samples} from './samples';

/**
 * Spread into both icon buttons, so that they differ just in description and selection.
 */
const ring = {buttonSize: dimensions.icon.large, menuIconSelectionBorderSize: 4};

/**
 * Puts the back button into the flow of its row with no offset from the top or the start. Without
 * as const, position would widen to string and no longer fit the style type.
 */
const inRow = {position: 'relative', top: 0, start: 0} as const;

/** Text fields in all their states, and the buttons that stand beside them. */
export function Inputs({texts}: {texts: Samples}) {
  const styles = useStyles(lookStyles);
  const {title, row, trailer} = texts;
  // One element is used in both buttons; React elements are immutable, so sharing it is fine.
  const icon = <Icon type={IconType.Search} size={menuIconSize} />;
  return (
    <>
      <Sample name="text input">
        <View style={styles.fields}>
          <FocusableTextInput placeholder={row} searchIcon testID="input_empty" />
          <FocusableTextInput
            initialValue={title}
            clearIcon
            clearIconAction={doNothing}
            displayMobileBackButton
            testID="input_filled"
          />
          <FocusableTextInput
            initialValue={title}
            editIndicatorIcon
            textAlign="center"
            customDimensions={{inputHeight: 40, statusBorder: 3}}
          />
          <FocusableTextInput initialValue={title} validationError />
          <FocusableTextInput initialValue={title} success />
          <FocusableTextInput initialValue="1234" fakeSecureTextEntry />
          <FocusableTextInput initialValue={title} disabled />
          <LabeledTextInput label={row} required initialValue={title} secureTextEntry />
        </View>
      </Sample>
      <Sample name="icon button">
        <View style={styles.states}>
          <IconButton {...ring} iconComponent={icon} description={row} />
          <IconButton {...ring} iconComponent={icon} description={title} selected />
          <InlineBackButton text={trailer} />
          <BackButton style={inRow} />
        </View>
      </Sample>
    </>
  );
}
