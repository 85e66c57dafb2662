/*
 * Puts one of two fake parental controls into the context for tests. Both are created once, so the
 * context value keeps its identity between renders.
 */
import type {ReactNode} from 'react';
import {
  ParentalControlContext,
  type ParentalControl,
} from '@/components/kit/parentalControl/parentalControlContext';
import {fake} from '@/testing/fake';

const controlThat = (blocks: boolean) =>
  fake<ParentalControl>({
    shouldBeCheckedForPC: () => true,
    isMediaBlocked: () => blocks,
    // Unlocking reports success but does not change what isMediaBlocked answers.
    unlockMedia: async () => true,
    unlockedMedia: [],
  });
const [locked, open] = [controlThat(true), controlThat(false)];

/** A parental control that hides everything, or nothing. */
export const ParentalLock = ({isLocked, children}: {isLocked: boolean; children: ReactNode}) => (
  <ParentalControlContext value={isLocked ? locked : open}>{children}</ParentalControlContext>
);
