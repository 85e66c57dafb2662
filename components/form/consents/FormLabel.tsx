/*
 * Joins a title, a description with its link and a control in one row. The description is handed
 * over as a render function.
 */
import type {ReactNode} from 'react';
import {createStyles} from '@/components/kit/styling';
import {WizardLabel} from '@/components/settings/WizardLabel';
import {TextWithLinkButton, type TextWithLinkButtonProps} from './TextWithLinkButton';

const styles = createStyles({row: {width: '100%'}});

export interface FormLabelProps extends TextWithLinkButtonProps {
  title: string;
  required?: boolean | undefined;
  /** The control beside the label. */
  children?: ReactNode;
}

/**
 * The style is taken out for the row; left in the rest, it would go to the description.
 */
export const FormLabel = ({title, required, style, children, ...description}: FormLabelProps) => (
  <WizardLabel
    title={title}
    required={required}
    messageAsDescription
    renderMessage={() => <TextWithLinkButton {...description} />}
    style={[styles.row, style]}
  >
    {children}
  </WizardLabel>
);
