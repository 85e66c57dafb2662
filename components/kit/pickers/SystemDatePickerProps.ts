export interface SystemDatePickerProps {
  date: Date;
  minDate?: Date | undefined;
  maxDate?: Date | undefined;
  /** The choice is made. */
  onPick: (date: Date) => void;
  onDismiss: () => void;
  /** The picker stays open. */
  onTurn: (date: Date) => void;
}
