export * from './backOfficeDates';
export {DateUtils} from './DateUtils';
export {extendedMoment} from './extendedMoment';
export * from './formats';
