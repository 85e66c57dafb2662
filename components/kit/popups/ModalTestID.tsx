import {useMemo, type ReactNode} from 'react';
import {TestIDContext} from '@/foundation/ui/testID';

/** Names the dialogs inside for test automation. */
export const ModalTestID = ({id, children}: {id: string; children?: ReactNode}) => (
  <TestIDContext value={useMemo(() => ({Modal: id}), [id])}>{children}</TestIDContext>
);
