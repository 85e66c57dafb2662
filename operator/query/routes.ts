/*
 * Maps the paths of the query interface to their handlers, which door wraps and hands the request
 * and account. A posted query is parsed, answered for a viewer built from run, account and
 * identity, and returned; session and push routes are spread in beside it.
 */
import {prefixed, type Routes} from '../http/routes.ts';
import {answerQuery} from './answerQuery.ts';
import {door, viewerOf} from './door.ts';
import {describe, root, valueOf} from './model/model.ts';
import {parseRequest} from './parse.ts';
import {pushRoutes} from './push.ts';
import {sessionRoutes} from './sessions.ts';

/** The operator's second face: the same catalogue and customers, asked in the query language. */
export const queryRoutes: Routes = {
  ...prefixed('query/', {
    'POST ': door(({run, body}, account) => {
      // The identity travels in the body with the query, so the body has to be parsed before a
      // viewer can be built.
      const {identity, query} = parseRequest(body);
      return answerQuery(query, viewerOf(run, account, identity));
    }),
    'GET Resources': door(({run}) => describe(run.settings.lacks)),
    'GET props/Features': door(({run}, account) => ({
      Root: {Features: valueOf(root, 'Features', viewerOf(run, account))},
    })),
    ...sessionRoutes,
  }),
  ...pushRoutes,
};
