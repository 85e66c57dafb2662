/*
 * Brings the log files up to date and then either serves them from the device or opens the share
 * sheet with them, depending on the platform.
 */
import {Log} from '@/foundation/core/log';
import {isTVOS} from '@/foundation/platform';
import {deviceFacts} from '@/platform/deviceFacts';
import {logFiles, logsShareManager} from '@/platform/logs';
import {shareSheet} from '@/platform/share';

const logServer = {port: 32500, path: '/logs'};

/** Offers the log files to the user; on Apple TV the answer is the address at which the device serves them. */
export async function shareLogs(title: string): Promise<string> {
  Log.info('System', 'shareLogs syncing log files...');
  await logFiles.syncLogFiles();
  const paths = await logFiles.getLogPaths();

  if (isTVOS && logsShareManager) {
    const {port, path} = logServer;
    const {ipv4Address, ipv6Address} = await logsShareManager.start(paths, port, path);
    // The first address that is not empty wins, followed by port and path, without a scheme.
    return `${ipv4Address || ipv6Address || (await deviceFacts.getIpAddress())}:${port}${path}`;
  }
  if (!shareSheet) return '';

  const nativeLogUrl = await logFiles.getNativeLogUrl();
  const urls = [...paths.map(path => `file://${path}`), ...(nativeLogUrl ? [nativeLogUrl] : [])];
  try {
    // The native log files are deleted even when sharing fails; the failure still reaches the
    // caller.
    await shareSheet.open({title, urls});
  } finally {
    await logFiles.deleteNativeLogFiles();
  }
  return '';
}
