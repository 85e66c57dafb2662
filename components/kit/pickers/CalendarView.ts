import {isBigScreen} from '@/foundation/platform';
import {CalendarModalGrosso} from './CalendarModalGrosso';
import {CalendarModalPiccolo} from './CalendarModalPiccolo';

export default isBigScreen ? CalendarModalGrosso : CalendarModalPiccolo;
