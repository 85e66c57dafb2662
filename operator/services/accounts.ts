/*
 * Serves the customer's account: registration, activation, profiles, password, e-mail address and
 * deletion. Steps that need proof write a code or token into the run's messages, where a test can
 * read it, and a later request hands it back to be matched by useCode. Logged-in requests find
 * their customer through accountOf, while activation and password reset work without it, from the
 * path or the token. Input is checked before anything is stored, so a refused request leaves the
 * account as it was.
 */
import {randomBytes, randomInt, randomUUID} from 'node:crypto';
import type {Account, Profile} from '../accounts/Account.ts';
import {newAccount, newProfile} from '../accounts/demonstration.ts';
import {isoTime} from '../catalogue/tools.ts';
import {
  badRequest,
  conflict,
  declined,
  here,
  invalidFields,
  notFound,
  unauthorized,
  type FieldError,
} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Routes} from '../http/routes.ts';
import {flag, isRecord, number, optional, read, record, text} from '../http/shape.ts';
import type {TestRun} from '../run/TestRun.ts';
import {consents} from '../cms/consents.ts';
import {accountOf, tenant} from './session.ts';

const profileAnswer = ({id, username, main, avatarUri, avatarId, requiresPin, attributes}: Profile) => ({
  id,
  username,
  main,
  avatarUri,
  avatarId,
  requiresPin,
  attributes,
});

const accountAnswer = ({id, username, email, firstName, surname, address, attributes}: Account) => ({
  id,
  username,
  email,
  firstName,
  surname,
  address,
  attributes,
});

/** By the subject of the letter; the others carry a code to be typed. */
const links: Record<string, (code: string, accountId: string) => string> = {
  // This address leads to the confirm route below, so the two must change together.
  activation: (code, accountId) => `${here}/bo/accounts/${tenant}/accounts/${accountId}/confirm/${code}`,
  // What follows the # stays in the browser; the page there has to send the token on itself.
  password: token => `${here}/#/password-reset?token=${token}`,
  'new email': token => `${here}/#/email-change?token=${token}`,
};

/**
 * The letter goes to the account's present address unless another is given, as for a new e-mail
 * address. Subjects without an entry in links, such as "deletion", get no link key at all.
 */
const writeMessage = (run: TestRun, {id, email}: Account, subject: string, code: string, to = email) => {
  const link = links[subject]?.(code, id);
  run.messages.push({to, subject, code, accountId: id, ...(link && {link})});
};

/**
 * The upper bound is exclusive, so codes run from 100000 to 999999 and have no leading zero.
 */
const sixDigits = () => String(randomInt(100_000, 1_000_000));

/** The code of the newest message of that subject is the one that counts, and it counts once. */
const useCode = (run: TestRun, subject: string, code: string, accountId?: string) => {
  // With an account id, the newest message of the subject is taken whatever its code: after 111111
  // and then 222222 were sent, 111111 fails and 222222 stays usable. Without one, the code itself
  // finds the message, which then tells whose it is.
  const message = run.messages.findLast(
    entry =>
      entry.subject === subject &&
      (accountId === undefined ? entry.code === code : entry.accountId === accountId),
  );
  if (message?.code !== code) {
    return undefined;
  }
  // Removing the message is what makes the code count once; a wrong code returns earlier and
  // removes nothing.
  run.messages = run.messages.filter(entry => entry !== message);
  return message;
};

const field = (code: string, group: string, required: boolean, max = 100, type = 'string') => ({
  code,
  group,
  type,
  required,
  tmId: `registration.fields.${code}`,
  validation: {max},
});

const registrationSteps = [
  {
    action: 'create-account',
    subSteps: [
      {
        id: 'credentials',
        fields: [field('email', 'main', true, 254), field('password', 'main', true, 64, 'password')],
      },
      {id: 'name', fields: [field('firstName', 'main', true), field('surname', 'main', true)]},
    ],
  },
  {
    action: 'update-account',
    subSteps: [
      {
        id: 'address',
        fields: [
          field('addressLine1', 'address', true),
          field('postalCode', 'address', true, 10),
          field('city', 'address', true),
          field('countryCode', 'address', true, 2),
        ],
      },
      {id: 'pin', fields: [field('pin', 'main', true, 4, 'password')]},
    ],
  },
  {action: 'select-package'},
];

const externalStep = {
  action: 'external-create-account',
  externalRegistration: {url: {default: `${here}/sign-up`}},
};

/**
 * "create" keeps the first step alone, and "external" puts the operator's page in its place and
 * keeps the address, PIN and package steps.
 */
const getRegistrationSteps = ({settings}: TestRun) =>
  ({
    all: registrationSteps,
    create: registrationSteps.slice(0, 1),
    external: [externalStep, ...registrationSteps.slice(1)],
  })[settings.registrationSteps];

const shortestPassword = 8;

/**
 * Anything that is not a text, such as null or a missing field, counts as empty.
 */
const textOf = (value: unknown) => (typeof value === 'string' ? value.trim() : '');

/** The form asks for each of its pages, with null for what it has not asked yet. */
const fieldErrors = (run: TestRun, data: Record<string, unknown>): FieldError[] => {
  const errors: FieldError[] = [];
  for (const [name, value] of Object.entries(data)) {
    // Groups such as address are opened one level deep, and an error carries the inner name: an
    // empty city is reported as "city", not "address".
    const fields = isRecord(value) ? Object.entries(value) : [[name, value] as const];
    for (const [code, entry] of fields) {
      // Only an empty text is an error here. Null and missing fields pass, because the form may
      // not have reached them; register adds the fields it cannot do without.
      if (entry === '') {
        errors.push({field: code, errorCode: 'NotEmpty'});
      }
    }
  }
  for (const [name, kind] of [
    ['username', 'Username'],
    ['email', 'Email'],
  ] as const) {
    // Both names are looked up among usernames and e-mail addresses alike, so a username equal to
    // someone's address is taken as well. An address held by an account not yet activated gives
    // InactiveAccountWithEmailExists.
    const existing = textOf(data[name]) === '' ? undefined : run.accountByLogin(textOf(data[name]));
    if (existing) {
      errors.push({
        field: name,
        errorCode: `${existing.activated ? 'Active' : 'Inactive'}AccountWith${kind}Exists`,
      });
    }
  }
  // Format is checked on non-empty values alone, so that an empty field does not get a second
  // error. The pattern asks for a dot after the @ with something on either side of it.
  if (textOf(data.email) !== '' && !/^\S+@\S+\.\S+$/.test(textOf(data.email))) {
    errors.push({field: 'email', errorCode: 'Pattern'});
  }
  if (textOf(data.password) !== '' && textOf(data.password).length < shortestPassword) {
    errors.push({field: 'password', errorCode: 'Size'});
  }
  if (textOf(data.pin) !== '' && !/^\d{4}$/.test(textOf(data.pin))) {
    errors.push({field: 'pin', errorCode: 'Pattern'});
  }
  return errors;
};

const register = (request: OperatorRequest) => {
  const {run} = request;
  const data = record(request.json(), 'body');
  const errors = fieldErrors(run, data);
  for (const name of ['email', 'password']) {
    // An empty password already has its NotEmpty from fieldErrors and is not reported twice,
    // whereas a missing one or one of blanks gets its error here.
    if (textOf(data[name]) === '' && !errors.some(error => error.field === name)) {
      errors.push({field: name, errorCode: 'NotEmpty'});
    }
  }
  const given = isRecord(data.consents) ? data.consents : {};
  // A mandatory consent has to be "accept"; a missing answer is an error just like a refusal.
  for (const {name, type} of consents) {
    if (type === 'MANDATORY' && given[name] !== 'accept') {
      errors.push({field: name, errorCode: 'NotEmpty'});
    }
  }
  // All errors are gathered first and thrown together, before an id is drawn or an account is
  // stored.
  if (errors.length > 0) {
    throw invalidFields(errors);
  }
  const email = textOf(data.email);
  // The e-mail address stands in for a missing username. Account and profile draw from the same
  // counter: at 9000, they become A9001 and 9002. An empty PIN is left out, so that it does not
  // overwrite what newAccount provides.
  const account = newAccount(`A${run.nextId()}`, textOf(data.username) || email, textOf(data.password), {
    email,
    firstName: textOf(data.firstName),
    surname: textOf(data.surname),
    ...(textOf(data.pin) === '' ? {} : {pin: textOf(data.pin)}),
    activated: run.settings.autoActivation,
    registrationComplete: false,
    address: isRecord(data.address) ? data.address : {},
    attributes: isRecord(data.attributes) ? data.attributes : {},
  });
  // The account needs a main profile, since mainProfile throws when there is none.
  const profile = newProfile(run.nextId(), account.firstName || email, {main: true});
  for (const [slug, state] of Object.entries(given)) {
    // Any answer but "accept" is stored as a rejection, and a consent that is not in the list gets
    // version 1.
    profile.consents.set(slug, {
      version: consents.find(({name}) => name === slug)?.version ?? '1',
      status: state === 'accept' ? 'accept' : 'reject',
      date: isoTime(run.now()),
    });
  }
  account.profiles.push(profile);
  run.accounts.push(account);
  // With automatic activation no letter is written, as there is nothing left to confirm.
  if (!account.activated) {
    writeMessage(run, account, 'activation', randomUUID());
  }
  return accountAnswer(account);
};

const activate = (run: TestRun, accountId: string, code: string) => {
  const account = run.accountById(accountId);
  if (!account) {
    throw notFound('No such account', 'AccountDoesntExist');
  }
  if (account.activated) {
    throw badRequest('Already activated', 'AccountAlreadyConfirmed');
  }
  // The literal code "expired" brings about this answer on demand, whatever code was sent.
  if (code === 'expired') {
    throw badRequest('The code has expired', 'ConfirmationCodeExpired');
  }
  // The account id restricts the search to this customer's letters, so a code sent to someone else
  // does not activate the account.
  if (!useCode(run, 'activation', code, accountId)) {
    throw badRequest('Wrong code', 'ConfirmationCodeInvalid');
  }
  account.activated = true;
  return accountAnswer(account);
};

const accountByMail = (request: OperatorRequest) => {
  const {emailOrUsername} = read(request.json(), {emailOrUsername: text});
  const account = request.run.accountByLogin(emailOrUsername);
  if (!account) {
    throw notFound('No such account', 'AccountDoesntExist');
  }
  return account;
};

const updateAccount = (request: OperatorRequest) => {
  const account = accountOf(request);
  // Empty names are let through the reader on purpose, to be answered below with an error for each
  // field.
  const {firstName, surname, pin, address, attributes} = read(request.json(), {
    firstName: optional((value, name) => (value === '' ? '' : text(value, name))),
    surname: optional((value, name) => (value === '' ? '' : text(value, name))),
    pin: optional(text),
    address: optional(record),
    attributes: optional(record),
  });
  if (pin !== undefined && !/^\d{4}$/.test(pin)) {
    throw invalidFields([{field: 'pin', errorCode: 'Pattern'}]);
  }
  // A name that was not sent is undefined and passes; only one sent as empty text is refused.
  const emptied = Object.entries({firstName, surname}).filter(([, value]) => value === '');
  if (emptied.length > 0)
    throw invalidFields(emptied.map(([name]) => ({field: name, errorCode: 'NotEmpty'})));
  account.firstName = firstName ?? account.firstName;
  account.surname = surname ?? account.surname;
  account.pin = pin ?? account.pin;
  // Address and attributes are merged at their top level: sending the city alone keeps the street.
  // Keys that are not sent cannot be removed this way.
  account.address = {...account.address, ...address};
  account.attributes = {...account.attributes, ...attributes};
  return accountAnswer(account);
};

const updateProfile = (request: OperatorRequest) => {
  const profile = ownProfile(request);
  const changes = read(request.json(), {
    name: optional(text),
    avatarUri: optional((value, name) => (value === '' ? '' : text(value, name))),
    avatarId: optional(text),
    requiresPin: optional(flag),
    attributes: optional(record),
  });
  profile.username = changes.name ?? profile.username;
  // An empty text is not nullish, so it clears the avatar address, while a missing one keeps it.
  profile.avatarUri = changes.avatarUri ?? profile.avatarUri;
  profile.avatarId = changes.avatarId ?? profile.avatarId;
  profile.requiresPin = changes.requiresPin ?? profile.requiresPin;
  // Unlike those of the account, a profile's attributes are replaced as a whole.
  profile.attributes = changes.attributes ?? profile.attributes;
  return profileAnswer(profile);
};

const ownProfile = (request: OperatorRequest) => {
  // Ids are compared as text because the path parameter is one. The search stays within the
  // customer's own profiles, so another customer's id is answered as unknown.
  const profile = accountOf(request).profiles.find(({id}) => String(id) === request.param('id'));
  if (!profile) {
    throw notFound('No such profile');
  }
  return profile;
};

const createProfile = (request: OperatorRequest) => {
  const account = accountOf(request);
  const {name, requiresPin} = read(request.json(), {
    name: text,
    requiresPin: optional(flag),
    yearOfBirth: optional(number),
  });
  // Names are compared exactly, so "Kids" and "kids" can stand side by side.
  if (account.profiles.some(({username}) => username === name)) {
    throw conflict(`There is a profile ${name} already`, 'ProfileNameAlreadyExists');
  }
  const profile = newProfile(request.run.nextId(), name, {requiresPin: requiresPin ?? false});
  account.profiles.push(profile);
  return profileAnswer(profile);
};

const requestDeletion = (request: OperatorRequest) => {
  const account = accountOf(request);
  // One subscription that is neither cancelled nor revoked is enough to block the request.
  // Otherwise nothing is deleted yet: the code written here has to come back to the delete route.
  if (account.subscriptions.some(({status, revoked}) => status !== 'cancelled' && !revoked)) {
    throw conflict('A subscription is still running', 'SubscriptionNotCancelled');
  }
  writeMessage(request.run, account, 'deletion', sixDigits());
  return undefined;
};

export const accountRoutes: Routes = {
  'GET accounts/profiles': request => accountOf(request).profiles.map(profileAnswer),
  'POST accounts/profiles': createProfile,
  'PATCH accounts/profiles/{id}': updateProfile,
  'DELETE accounts/profiles/{id}': request => {
    const account = accountOf(request);
    const profile = ownProfile(request);
    // The main profile has to stay because mainProfile relies on finding one.
    if (profile.main) {
      throw badRequest('The main profile stays', 'CannotRemoveMaster');
    }
    account.profiles = account.profiles.filter(entry => entry !== profile);
    return undefined;
  },
  'GET accounts': request => accountAnswer(accountOf(request)),
  'PUT accounts': updateAccount,
  'POST accounts': register,
  'POST accounts/check-pin': request => {
    const account = accountOf(request);
    const {pin} = read(request.json(), {pin: text});
    // A wrong PIN is an ordinary answer with isValid false, not an error.
    return {isValid: account.pin === pin};
  },
  'GET registration-configuration': ({run}) => ({
    steps: getRegistrationSteps(run),
    autoActivationEnabled: run.settings.autoActivation,
    emailAsUsername: true,
  }),
  'POST accounts/validate': request => {
    // The form can send a part of its data here, since missing fields pass; register repeats these
    // checks on the full data.
    const errors = fieldErrors(request.run, record(request.json(), 'body'));
    if (errors.length > 0) {
      throw invalidFields(errors);
    }
    return undefined;
  },
  'GET accounts/{account}/confirm/{code}': request =>
    activate(request.run, request.param('account'), request.param('code')),
  'POST accounts/send-confirmation-notification': request => {
    const account = accountByMail(request);
    if (account.activated) {
      throw badRequest('Already activated', 'AccountAlreadyConfirmed');
    }
    // The new letter outdates earlier ones, as useCode accepts just the newest code for the
    // account.
    writeMessage(request.run, account, 'activation', randomUUID());
    return undefined;
  },
  'POST accounts/registration-complete': request => {
    const account = accountOf(request);
    account.registrationComplete = true;
    return accountAnswer(account);
  },
  'POST accounts/forgot-password': request => {
    const account = accountByMail(request);
    // Sixteen random bytes give a token of 32 hexadecimal digits.
    writeMessage(request.run, account, 'password', randomBytes(16).toString('hex'));
    return undefined;
  },
  'POST accounts/forgot-password/{token}': request => {
    const {password} = read(request.json(), {password: text});
    // The length is checked before the token is used up, so a password that is too short can be
    // corrected with the same link.
    if (password.length < shortestPassword) {
      throw invalidFields([{field: 'password', errorCode: 'Size'}]);
    }
    // The token alone identifies the customer here. An account deleted since the letter was
    // written gives the same answer as an unknown token.
    const message = useCode(request.run, 'password', request.param('token'));
    const account = message && request.run.accountById(message.accountId);
    if (!account) {
      throw unauthorized('The link has expired');
    }
    account.password = password;
    return undefined;
  },
  'POST accounts/email/request-change': request => {
    // First of four steps: this code goes to the present address, verify-code checks it,
    // verify-new trades it for a token sent to the new address, and change applies that token.
    writeMessage(request.run, accountOf(request), 'email change', sixDigits());
    return undefined;
  },
  'POST accounts/email/verify-code': request => {
    const account = accountOf(request);
    const {code} = read(request.json(), {code: text});
    // The message is looked up without useCode, because verify-new needs the same code again and a
    // used one would be gone.
    const sent = request.run.messages.findLast(
      ({subject, accountId}) => subject === 'email change' && accountId === account.id,
    );
    if (sent?.code !== code) {
      throw declined('Wrong code', 'VerificationCodeInvalid');
    }
    return undefined;
  },
  'POST accounts/email/verify-new': request => {
    const account = accountOf(request);
    const {email, code} = read(request.json(), {email: text, code: text});
    if (!useCode(request.run, 'email change', code, account.id)) {
      throw declined('Wrong code', 'VerificationCodeInvalid');
    }
    // The letter goes to the new address, so that only its reader gets the token. The account
    // keeps the old address until the token comes back.
    writeMessage(request.run, account, 'new email', randomBytes(16).toString('hex'), email);
    return undefined;
  },
  'POST accounts/email/change': request => {
    const {token} = read(request.json(), {token: text});
    const message = useCode(request.run, 'new email', token);
    const account = message && request.run.accountById(message.accountId);
    if (!account) {
      throw declined('The link has expired', 'TokenInvalid');
    }
    // The username follows if it was the old address, and a separate one such as "anna" stays.
    // This has to happen before the address is overwritten, or the comparison would be made with
    // the new one.
    account.username = account.username === account.email ? message.to : account.username;
    account.email = message.to;
    return undefined;
  },
  'POST accounts/request-delete': requestDeletion,
  'POST accounts/delete': request => {
    const account = accountOf(request);
    const {code} = read(request.json(), {code: text});
    if (!useCode(request.run, 'deletion', code, account.id)) {
      throw declined('Wrong code', 'VerificationCodeInvalid');
    }
    // The account leaves the run's list, so later lookups by id or login no longer find it, while
    // messages already written remain in the log.
    request.run.accounts = request.run.accounts.filter(entry => entry !== account);
    return undefined;
  },
};
