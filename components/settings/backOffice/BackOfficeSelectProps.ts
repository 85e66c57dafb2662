export interface SelectableBackOffice {
  code: string;
  name: string;
}

export interface BackOfficeSelectProps {
  backOffices: readonly SelectableBackOffice[];
  visible: boolean;
  onClose: () => void;
  /** Sign out and start again, instead of switching in place. */
  logoutOnChange?: boolean | undefined;
  onBoChange?: (() => void) | undefined;
}

export interface BackOfficeSelectViewProps extends Pick<
  BackOfficeSelectProps,
  'backOffices' | 'visible' | 'onClose'
> {
  currentCode: string;
  onChoose: (code: string) => void;
}
