/** The fields of guide events that date filters and sorting name. */
export enum EventFields {
  StartTime = 'startTime',
  EndTime = 'endTime',
  IsTimeshiftEnabled = 'isTimeshiftEnabled',
  TSTVAvailabilityEnd = 'TSTVAvailabilityEnd',
}
