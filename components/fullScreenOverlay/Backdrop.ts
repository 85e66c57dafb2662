/*
 * Gives the animated view the name Backdrop and adds nothing.
 */
import {ZelvoAnimated} from '@/components/kit/animation';

export const Backdrop = ZelvoAnimated.View;
