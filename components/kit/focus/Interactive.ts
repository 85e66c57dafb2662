import type {FunctionComponent} from 'react';
import {isBigScreen} from '@/foundation/platform';
import type {InteractiveProps} from './interactiveProps';
import {TouchInteractive} from './TouchInteractive';
import {ZelvoInteractive} from './ZelvoInteractive';

/** What every control is built on: the interactive element of this device class. */
export const Interactive: FunctionComponent<InteractiveProps> = isBigScreen
  ? ZelvoInteractive
  : TouchInteractive;
