import {xmlUtils} from '@/foundation/core/xml';
import {HttpMethods} from '@/foundation/http';
import {mw} from '@/mw/mw';
import {
  createArguments,
  createElements,
  createIdentity,
  createOptionList,
  createOptionsAndSubQueries,
  createParameters,
  createSubQueryList,
  describedElement,
  element,
  writeDocument,
  type Arguments,
  type Content,
  type Element,
} from './elements';
import type {Entries, QueryDescription, RequestRecord, Scalar} from './QueryDescription';

export enum PagingResultCountMode {
  /** The items of this page. */
  ResponseCount = 'rc',
  TotalCount = 'tc',
}

export interface PageWindow {
  offset: number;
  pageSize: number;
}

export interface ResourceId {
  id: string;
  attributes?: Entries;
}

interface Head {
  identity?: Entries | undefined;
  parameters?: Entries;
}

interface Described extends Head {
  query?: QueryDescription;
}

interface Action {
  identity?: Entries | undefined;
  actionName: string;
  args?: Arguments;
  options?: QueryDescription;
}

type ElementArguments = Record<string, {name: string; attributes?: Entries; value?: Scalar}[]>;

const vorlisRequestTag = '<Request xmlns="urn:marbeck:vorlisweb:1.0"/>';

const getQueryDefaultParameters = (): Entries => ({
  Language: mw.customer.currentProfile?.uiLanguage || undefined,
  Output: 'JSON',
});

const createPostRequest = (...content: Content[]): RequestRecord => ({
  method: HttpMethods.POST,
  body: writeDocument(vorlisRequestTag, content),
});

const parametersFirst = ({identity, parameters}: Head, query: Element): RequestRecord => ({
  ...createPostRequest(
    createParameters({...getQueryDefaultParameters(), ...parameters}),
    createIdentity(identity),
    query,
  ),
  isReading: true,
});

const identityFirst = (
  identity: Entries | undefined,
  query: Element,
  parameters = getQueryDefaultParameters(),
) => createPostRequest(createIdentity(identity), createParameters(parameters), query);

const createResourceIds = (ids: readonly ResourceId[]) =>
  element(
    'ResourceIds',
    {},
    ids.map(({id, attributes}) => element('ResourceId', attributes, id)),
  );

const createOptions = (options: QueryDescription | undefined) =>
  options && element('Options', {}, createOptionList(options));

const createElementArguments = (records: readonly ElementArguments[] | undefined) =>
  records &&
  element(
    'Arguments',
    {},
    records
      .flatMap(record => Object.entries(record))
      .map(([name, children]) =>
        element(
          'Argument',
          {name},
          children.map(child => element(child.name, child.attributes, child.value)),
        ),
      ),
  );

const sessionDocument = (root: string) => (entries: Entries) =>
  writeDocument(`<${root}/>`, createElements(entries));

/** Writes the documents of the query language, and reads the answers. */
export const queryUtils = {
  createResourceQuery(
    input: Described & {resourceType: string; resourceId: string; resourceAttributes?: Entries},
  ) {
    const {resourceAttributes, resourceType, resourceId, query} = input;
    return parametersFirst(
      input,
      describedElement('ResourceQuery', {...resourceAttributes, resourceType, resourceId}, query),
    );
  },

  createResourcesQuery(input: Described & {resourceType: string; resourceIds: readonly ResourceId[]}) {
    const {resourceType, resourceIds, query} = input;
    return parametersFirst(
      input,
      describedElement('ResourcesQuery', {resourceType}, query, createResourceIds(resourceIds)),
    );
  },

  createResourcesRelationQuery(
    input: Described & {
      resourceType: string;
      relationName: string;
      resources: readonly {id: string; aliasType?: string | undefined}[];
    },
  ) {
    const {resourceType, relationName, resources, query} = input;
    const ids = createResourceIds(resources.map(({id, aliasType}) => ({id, attributes: {aliasType}})));
    return parametersFirst(
      input,
      describedElement('ResourcesRelationQuery', {resourceType, relationName}, query, ids),
    );
  },

  createRootRelationQuery(input: Described & {relationName: string; relationAttributes?: Entries}) {
    const {relationAttributes, relationName, query} = input;
    return parametersFirst(
      input,
      describedElement('RootRelationQuery', {...relationAttributes, relationName}, query),
    );
  },

  createExtendedRootRelationQuery(
    input: Head & {
      relationName: string;
      relationAttributes?: Entries;
      relationOptionsArray: readonly {attributes: Entries; value: Scalar}[];
      relationSubQuery?: QueryDescription;
    },
  ) {
    const {relationAttributes, relationName, relationOptionsArray, relationSubQuery} = input;
    const options = relationOptionsArray.map(({attributes, value}) => element('Option', attributes, value));
    return parametersFirst(
      input,
      element(
        'RootRelationQuery',
        {...relationAttributes, relationName},
        element('Options', {}, options),
        relationSubQuery && element('SubQueries', {}, createSubQueryList(relationSubQuery)),
      ),
    );
  },

  createExtendedRelationQuery(
    input: Described & {
      relationName: string;
      resourceId: string;
      resourceType: string;
      relationAttributes?: Entries;
    },
  ) {
    const {relationAttributes, relationName, resourceId, resourceType, query = {}} = input;
    const attributes = {...relationAttributes, relationName, resourceId, resourceType};
    return parametersFirst(
      input,
      element('RelationQuery', attributes, createOptionsAndSubQueries(query, resourceType)),
    );
  },

  createRelationsQuery(input: {
    identity?: Entries | undefined;
    resourceType: string;
    resourceId: string;
    aliasType?: string | undefined;
    relations?: readonly string[];
    options?: readonly {resourceType?: string; options: QueryDescription}[];
    subQueries?: readonly {resourceType: string; relationName: string; subQuery: QueryDescription}[];
  }) {
    const {identity, resourceType, resourceId, aliasType, relations, options, subQueries} = input;
    const names = relations?.map(name => element('RelationName', {}, name));
    const optionList = options?.map(entry => createOptionList(entry.options, entry.resourceType));
    const subQueryList = subQueries?.map(entry =>
      createSubQueryList({[entry.relationName]: entry.subQuery}, entry.resourceType),
    );
    return identityFirst(
      identity,
      element(
        'RelationsQuery',
        {resourceType, resourceId, aliasType},
        names && element('RelationNames', {}, names),
        optionList && element('Options', {}, optionList),
        subQueryList && element('SubQueries', {}, subQueryList),
      ),
    );
  },

  createRootResourceQuery: (query: QueryDescription) =>
    parametersFirst({}, describedElement('RootResourceQuery', {}, query)),

  createActionQuery(
    input: Action & {resourceType: string; resourceId: string; elements?: readonly ElementArguments[]},
  ) {
    const {identity, actionName, resourceType, resourceId, args, options, elements} = input;
    const content = [createArguments(args), createOptions(options), createElementArguments(elements)];
    return identityFirst(identity, element('ActionQuery', {actionName, resourceType, resourceId}, content));
  },

  createRootActionQuery: ({identity, actionName, args, options}: Action) =>
    parametersFirst(
      {identity},
      element('RootActionQuery', {actionName}, createArguments(args), createOptions(options)),
    ),

  createActionsQuery(
    input: Head & {
      actionName: string;
      resourceType: string;
      resourceAttributes?: Entries;
      resources: readonly (string | number | {id: string; args?: Arguments})[];
    },
  ) {
    const {identity, parameters, resourceAttributes, actionName, resourceType} = input;
    const resources = input.resources.map(resource =>
      typeof resource === 'object'
        ? element('Resource', {id: resource.id}, createArguments(resource.args))
        : element('Resource', {id: resource}),
    );
    return identityFirst(
      identity,
      element(
        'ActionsQuery',
        {...resourceAttributes, actionName, resourceType},
        element('Resources', {}, resources),
      ),
      {...parameters, Output: 'JSON'},
    );
  },

  create5jSession: (entries: Entries): RequestRecord => ({
    method: HttpMethods.POST,
    body: sessionDocument('CreateSession')(entries),
  }),
  keepAlive5jSession: sessionDocument('KeepAliveNotification'),
  delete5jSession: sessionDocument('DeleteSession'),

  createPagingParameter: ({
    offset,
    pageSize,
    resultCountMode = PagingResultCountMode.ResponseCount,
  }: PageWindow & {resultCountMode?: PagingResultCountMode}): string =>
    `${offset},${pageSize},${resultCountMode}`,

  getIsAdultFilter({isAdult}: {isAdult?: boolean}, withAgeLimit = false): string | undefined {
    if (isAdult === undefined) return undefined;
    const flag = `IsAdult==${isAdult}`;
    return withAgeLimit ? `(${flag}&&((isnull(Ratings))||!(Ratings.InferredMinimumAge>=18)))` : flag;
  },

  async parseXMLOrJSON(text: string): Promise<unknown> {
    if (!text) return '';
    return text.startsWith('<?xml') ? xmlUtils.xml2json(text) : JSON.parse(text);
  },
};
