import {memo, type ReactNode} from 'react';

interface Props {
  updatesBlocked: boolean;
  children?: ReactNode;
}

/** Keeps the children that it has while updates are blocked. */
export const UpdateBlocker = memo(
  function UpdateBlocker({children}: Props) {
    return children;
  },
  (_previous, next) => next.updatesBlocked,
);
