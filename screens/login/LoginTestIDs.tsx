/*
 * Hands components a map of test names through TestIDContext; an entry is a fixed string or a
 * function that works the name out from the props, and a given modal name joins as one more entry.
 */
import {useMemo, type ReactNode} from 'react';
import {TestIDContext} from '@/foundation/ui/testID';
import {StringUtils} from '@/foundation/utils';

/**
 * A button is named after its text, so a changed label changes its name too.
 */
const testIDs = {
  ZelvoButton: (props: object) =>
    'text' in props && typeof props.text === 'string' && props.text
      ? `button_${StringUtils.humanCaseToSnakeCase(props.text)}`
      : 'button',
  ErrorNotificationPopup: 'popup_errornotification',
  ErrorMessage: 'text_errormessage',
};

/** The names by which test automation knows the parts of the login area. */
export const LoginTestIDs = ({modal, children}: {modal?: string; children?: ReactNode}) => (
  <TestIDContext value={useMemo(() => (modal ? {...testIDs, Modal: modal} : testIDs), [modal])}>
    {children}
  </TestIDContext>
);
