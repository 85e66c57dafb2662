/*
 * Puts a text into the case asked for, then chooses who draws it: the measuring component where
 * Android is to cut a plain text to a number of lines, else the base one.
 */
import {Children, memo, type ReactNode} from 'react';
import {isAndroid} from '@/foundation/platform';
import {useLocalized} from '@/i18n';
import {ZelvoBaseText, type ZelvoTextProps} from './ZelvoBaseText';
import {ZelvoEllipsizedText} from './ZelvoEllipsizedText';

/**
 * Changes strings on their own or directly in a list; a nested element keeps its text.
 */
const mapTexts = (children: ReactNode, change: (text: string) => string): ReactNode => {
  if (typeof children === 'string') return change(children);
  if (!Array.isArray(children)) return children;
  return Children.map(children, child => (typeof child === 'string' ? change(child) : child));
};

/** The texts of the interface: one style each, in the script, direction and case rules of the language. */
export const ZelvoText = memo(function ZelvoText(props: ZelvoTextProps) {
  const {children, handleEllipsize, numberOfLines, upperCase} = props;
  const {toUpperCase} = useLocalized();
  const text = upperCase ? mapTexts(children, toUpperCase) : children;
  // Decided after the change of case. Children such as a word and a value side by side form a
  // list, not a string, and are never measured.
  if (isAndroid && numberOfLines && handleEllipsize && typeof text === 'string' && text) {
    return (
      <ZelvoEllipsizedText {...props} numberOfLines={numberOfLines}>
        {text}
      </ZelvoEllipsizedText>
    );
  }
  return <ZelvoBaseText {...props}>{text}</ZelvoBaseText>;
});
ZelvoText.displayName = 'ZelvoText';
