/*
 * Draws a focusable button with one line of text. The frame changes its own style on focus, but
 * the text inside cannot see that, so the state is mirrored here to change its colour.
 */
import {memo, useState} from 'react';
import {Interactive} from '@/components/kit/focus';
import {useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {firstPageStyles} from './styles';

interface ButtonProps {
  label: string;
  testID: string;
  onPress: () => void;
  isFirst?: boolean;
}

/**
 * Memo helps only while the props stay identical; a new onPress function draws the button again.
 */
export const Button = memo(function Button({label, testID, onPress, isFirst = false}: ButtonProps) {
  const styles = useStyles(firstPageStyles);
  const [focused, setFocused] = useState(false);
  return (
    <Interactive
      testID={testID}
      style={styles.button}
      styleFocused={styles.buttonFocused}
      onPress={onPress}
      onFocusStateChanged={setFocused}
      hasTVPreferredFocus={isFirst}
    >
      <ZelvoText
        numberOfLines={1}
        textType={TextType.Callout}
        style={focused ? styles.textFocused : styles.text}
      >
        {label}
      </ZelvoText>
    </Interactive>
  );
});
