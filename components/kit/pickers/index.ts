export {Calendar} from './Calendar';
export type {CalendarProps} from './calendarProps';
export {ModalSelect, type ModalSelectProps, type SelectOption} from './ModalSelect';
export {useShareLink} from './useShareLink';
