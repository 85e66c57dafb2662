/*
 * Keeps WebSocket connections to customers' devices and sends them notifications on command.
 * `acceptSocket` checks an upgrade request and enters the connection in `run.sockets`, the one
 * list that the control routes read, send to and empty.
 */
import type {IncomingMessage} from 'node:http';
import type {Duplex} from 'node:stream';
import {WebSocketServer} from 'ws';
import type {Routes} from '../http/routes.ts';
import {listOf, optional, read, record, text} from '../http/shape.ts';
import type {TestRun} from '../run/TestRun.ts';

/**
 * The upgrade is handed over by the caller, so the library opens no port; its own client list is
 * off because each run keeps its sockets.
 */
const server = new WebSocketServer({noServer: true, clientTracking: false});

/** Only for a registered device of the customer that the address names. */
export const acceptSocket = (
  run: TestRun,
  address: string,
  message: IncomingMessage,
  stream: Duplex,
  head: Buffer,
) => {
  const [path, query] = address.split('?');
  const {CustomerId: customerId = '', CpeId: cpeId = ''} = Object.fromEntries(new URLSearchParams(query));
  if (
    path !== '/NotificationServer/Connect' ||
    !run.accountById(customerId)?.devices.some(({uid}) => uid === cpeId)
  ) {
    // There is no response object during an upgrade, so the answer is written by hand. The error
    // listener must come first, since a client that has hung up would otherwise cause an unhandled
    // error.
    stream.on('error', () => stream.destroy()).end('HTTP/1.1 403 Forbidden\r\nConnection: close\r\n\r\n');
    return;
  }
  server.handleUpgrade(message, stream, head, socket => {
    const listener = {customerId, cpeId, pings: 0, socket};
    run.sockets.add(listener);
    // Every incoming message counts as a ping, whatever it says.
    socket
      .on('message', () => listener.pings++)
      .on('error', () => socket.terminate())
      .on('close', () => run.sockets.delete(listener));
  });
};

export const dropSockets = ({sockets}: TestRun) => {
  // The close events follow later, so the set is also emptied here; their `delete` then finds
  // nothing.
  sockets.forEach(({socket}) => socket.terminate());
  sockets.clear();
};

export const pushRoutes: Routes = {
  'POST control/push': request => {
    const {run} = request;
    const {accountId, notification, capInfos} = read(request.json(), {
      accountId: text,
      notification: record,
      capInfos: optional(listOf(record)),
    });
    // Stored before sending, so the alert is already there when a device reacts to the
    // notification.
    if (capInfos) {
      run.alerts.set(text(notification.NotificationInstanceId, 'NotificationInstanceId'), capInfos);
    }
    // All connected devices of the account; with none, `delivered` is 0 and no error arises.
    const listeners = [...run.sockets].filter(({customerId}) => customerId === accountId);
    for (const {socket} of listeners) {
      socket.send(JSON.stringify({Notification: notification}));
    }
    return {delivered: listeners.length};
  },
  'GET control/sockets': ({run}) =>
    [...run.sockets].map(({customerId, cpeId, pings}) => ({customerId, cpeId, pings})),
  'DELETE control/sockets': ({run}) => {
    dropSockets(run);
    return undefined;
  },
};
