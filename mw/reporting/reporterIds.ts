/**
 * Ids by which one reporter can ask the manager about another.
 */
export const ViewershipReporterId = 'VIEWERSHIP_REPORTER';
export const ApplicationReporterId = 'APPLICATION_REPORTER';
