/*
 * Draws a MessagePopup whose positive button is labelled with buttonLabel, or with positiveLabel
 * when buttonLabel is null or undefined.
 */
import type {ComponentProps} from 'react';
import {MessagePopup} from './MessagePopup';

type Props = ComponentProps<typeof MessagePopup> & {buttonLabel?: string | undefined};

/** A notice with one button. */
export const InfoPopup = ({buttonLabel, ...props}: Props) => (
  <MessagePopup {...props} positiveLabel={buttonLabel ?? props.positiveLabel} />
);
InfoPopup.displayName = 'InfoPopup';
