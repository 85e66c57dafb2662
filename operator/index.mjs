import {register} from 'node:module';

register('./typescript.mjs', import.meta.url);

/** For scripts that Node runs as they are. */
export const {startOperator} = await import('./startOperator.ts');
