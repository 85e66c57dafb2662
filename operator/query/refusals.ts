import {Refusal} from '../http/answers.ts';

export const refusal = (InternalError: string, Message: string, status = 400) =>
  new Refusal(status, Message, {Error: {InternalError, Message}});

export const badQuery = (message: string) => refusal('ERestServiceError', message);

/** By these words a client knows that its description of the server is out of date. */
export const unknownName = (type: string, name: string) =>
  badQuery(`Builder for resource ${type} does not know ${name}`);

/** Without a code: the one for an unknown alias would sign the viewer out. */
export const unknownResource = (type: string, id: string) => new Refusal(404, `No ${type} ${id}`);
