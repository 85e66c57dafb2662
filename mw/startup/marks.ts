import {Profiler} from '@/mw/developer/Profiler';

export const initializeProfilerTag = 'MW/Initialize';

/** Writes a timing mark of the start-up. */
export const mark = (name: string): void => Profiler.entry(initializeProfilerTag, name);
