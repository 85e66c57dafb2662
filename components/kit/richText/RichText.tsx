import {lazy, useState} from 'react';
import {ZelvoSuspense} from '@/components/kit/conditional';
import type {RichTextProps} from './RichTextComponent';

const RichTextComponent = lazy(() => import('./RichTextComponent'));

/** A text that the operator has written in HTML. What draws it is loaded with the first text. */
export function RichText(props: RichTextProps) {
  const {htmlContent} = props;
  const [isNeeded, setNeeded] = useState(Boolean(htmlContent));
  if (htmlContent && !isNeeded) setNeeded(true);
  if (!isNeeded) return null;
  return (
    <ZelvoSuspense>
      <RichTextComponent {...props} />
    </ZelvoSuspense>
  );
}
RichText.displayName = 'RichText';
