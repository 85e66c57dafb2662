/** State of a download record kept by the back office. */
export enum BODownloadStatus {
  Approved = 'APPROVED',
  Unapproved = 'UNAPPROVED',
}
