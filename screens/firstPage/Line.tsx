/*
 * Draws a single line of text in the first page's colour; longer text is cut off, not wrapped,
 * which keeps the layout steady.
 */
import type {ReactNode} from 'react';
import {useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {firstPageStyles} from './styles';

export function Line({children, testID}: {children: ReactNode; testID?: string}) {
  const styles = useStyles(firstPageStyles);
  return (
    <ZelvoText numberOfLines={1} textType={TextType.Callout} style={styles.text} testID={testID}>
      {children}
    </ZelvoText>
  );
}
