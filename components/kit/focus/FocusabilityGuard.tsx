import type {ReactNode} from 'react';
import {useFocusability} from './layerContexts';

/** Draws its children only while the enclosing layer may take the focus. */
export const FocusabilityGuard = ({children}: {children?: ReactNode}) => useFocusability() && children;
