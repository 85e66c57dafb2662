/** Nodes of the CMS are named by the ids of the video back office. */
export const nodeAlias = 'VodBackOfficeId';
