import {memo, type ReactNode} from 'react';
import {Interactive} from '@/components/focus';
import {useStyles} from '@/components/styling';
import {Line} from './Line';
import {firstPageStyles} from './styles';

interface ButtonProps {
  children: ReactNode;
  testID: string;
  onPress: () => void;
  isFirst?: boolean;
}

export const Button = memo(function Button({children, testID, onPress, isFirst = false}: ButtonProps) {
  const styles = useStyles(firstPageStyles);
  return (
    <Interactive
      testID={testID}
      style={styles.button}
      styleFocused={styles.focused}
      onPress={onPress}
      hasTVPreferredFocus={isFirst}
    >
      <Line>{children}</Line>
    </Interactive>
  );
});
