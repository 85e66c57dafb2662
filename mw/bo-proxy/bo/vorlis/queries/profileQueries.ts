/*
 * Builds the requests that read, create, change and delete profiles. Reads and creation ask for
 * the PIN and are therefore marked by secret, as is an update that carries one. Changes go through
 * changeProfile, which acts under the identity of the profile being changed.
 */
import {NormalizedLanguageCode} from '@/mw/playback/tracks/languages';
import type {Entries, QueryDescription, RequestRecord} from '../language/QueryDescription';
import {queryProps} from '../language/queryProps';
import {queryUtils} from '../language/queryUtils';
import {ProfileAction, Relations, Resources} from '../language/vocabulary';
import {customerIdentity, profileIdentity} from './identities';

type LanguageKind = 'Audio' | 'Subtitle';

/**
 * Returns a marked copy and leaves the given request as it was. A new request that sends or asks
 * for a PIN has to pass through here too.
 */
const secret = (request: RequestRecord): RequestRecord => ({...request, secret: true});

/** It asks for the PIN too. */
export const profileQuery = (): QueryDescription => ({props: queryProps.props.Profile.basic});

const readProfile = (resourceId: string, query: QueryDescription) =>
  secret(
    queryUtils.createResourceQuery({
      resourceType: Resources.Profile,
      resourceId,
      identity: customerIdentity(),
      query,
    }),
  );

/**
 * The id is passed to profileIdentity explicitly; without it the identity would be that of the
 * current profile, which may not be the one being changed.
 */
const changeProfile = (resourceId: string, actionName: string, args: Entries) =>
  queryUtils.createActionQuery({
    actionName,
    resourceType: Resources.Profile,
    resourceId,
    identity: profileIdentity(resourceId),
    args,
  });

export const getProfile = (id: string) => readProfile(id, profileQuery());

export const getProfilePin = (id: string) => readProfile(id, {props: 'Pin'});

export const getProfiles = () =>
  secret(
    queryUtils.createRootRelationQuery({
      relationName: Relations.Profiles,
      identity: customerIdentity(),
      query: profileQuery(),
    }),
  );

export const createProfile = (name: string) =>
  secret(
    queryUtils.createRootActionQuery({
      actionName: ProfileAction.Create,
      identity: customerIdentity(),
      args: {Name: name},
      options: profileQuery(),
    }),
  );

/**
 * Runs under the customer's identity, not that of the profile about to go.
 */
export const deleteProfile = (resourceId: string) =>
  queryUtils.createActionQuery({
    actionName: ProfileAction.Delete,
    resourceType: Resources.Profile,
    resourceId,
    identity: customerIdentity(),
  });

export function updateProfile(id: string, properties: Entries): RequestRecord {
  const request = changeProfile(id, ProfileAction.Update, properties);
  // The test is for the key, not its value, so even a Pin set to undefined marks the request.
  return 'Pin' in properties ? secret(request) : request;
}

export const updateProfileNamedProperties = (id: string, properties: Entries) =>
  changeProfile(id, ProfileAction.AddNamedProperties, properties);

export function updateProfileLanguagePreferences(
  id: string,
  kind: LanguageKind,
  language: string,
): RequestRecord {
  // The action name is plural and the argument key singular. Kind 'Audio' with 'en' gives
  // SetAudioLanguagePreferences and {AudioLanguagePreference: 'en'}; with Off or Auto it gives
  // DeleteAudioLanguagePreferences and no arguments, since neither is stored as a language.
  const preference = `${kind}LanguagePreference`;
  return language === NormalizedLanguageCode.Off || language === NormalizedLanguageCode.Auto
    ? changeProfile(id, `Delete${preference}s`, {})
    : changeProfile(id, `Set${preference}s`, {[preference]: language});
}
