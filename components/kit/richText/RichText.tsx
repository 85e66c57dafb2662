import {useState} from 'react';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {SuspenseFallback} from '@/components/kit/conditional/ZelvoSuspense';
import type {RichTextProps} from './RichTextComponent';

const RichTextComponent = loadOnDemand<RichTextProps>(
  async () => (await import('./RichTextComponent')).default,
  <SuspenseFallback />,
);

/** A text that the operator has written in HTML. What draws it is loaded with the first text. */
export function RichText(props: RichTextProps) {
  const {htmlContent} = props;
  const [isNeeded, setNeeded] = useState(Boolean(htmlContent));
  if (htmlContent && !isNeeded) setNeeded(true);
  return isNeeded && <RichTextComponent {...props} />;
}
RichText.displayName = 'RichText';
