/*
 * Gives an element a debug state that lights up for a moment. A call to highlightAsNext stores the
 * possible next direction, and a timer puts the idle value back after 1000 ms. The choice between
 * the working hook and the constant result falls once, when the module loads, so a component calls
 * the same hooks at each render.
 */
import {useState} from 'react';
import {doNothing} from '@/foundation/core/functions';
import {debugFeatures} from '@/foundation/environment';
import {useFunction, useTimer} from '@/foundation/hooks';
import type {Direction} from '@/foundation/ui/constants';

export enum DebugWrapperType {
  Idle = 0,
  Available = 1,
  PossibleNext = 2,
}

export type DebugInfo = {type: DebugWrapperType; direction?: Direction};

const idle: DebugInfo = {type: DebugWrapperType.Idle};
const highlightTime = 1000;

type HighlightedElement = {debugInfo: DebugInfo; highlightAsNext: (direction: Direction) => void};

const useHighlight = (): HighlightedElement => {
  const [debugInfo, setDebugInfo] = useState(idle);
  const {setTimer} = useTimer();
  const highlightAsNext = useFunction((direction: Direction) => {
    setDebugInfo({type: DebugWrapperType.PossibleNext, direction});
    setTimer(() => setDebugInfo(idle), highlightTime);
  });
  return {debugInfo, highlightAsNext};
};

/**
 * One shared object, so its identity stays the same from render to render.
 */
const unlit: HighlightedElement = {debugInfo: idle, highlightAsNext: doNothing};

/** Shows for a moment where the focus is going, while focus is being debugged. */
export const useDebugInfo = debugFeatures.focusManager ? useHighlight : () => unlit;
