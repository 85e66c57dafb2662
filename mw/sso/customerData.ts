import {Error, ErrorType} from '@/foundation/core/errors';
import {toList, toText} from '@/foundation/utils/json';
import {UserRegistrationStatus, type UserInfoAnswer} from './openId';
import type {UserDetails} from './SSOAdapter';

export interface CustomerData {
  customerId: string;
  userDetails: UserDetails;
  registrationCompleted: boolean;
  /** Comma-separated. */
  accountGroups: string | undefined;
}

/** Some servers write it as a number. */
export const readCustomerId = (
  claims: Readonly<Record<string, unknown>> | null,
  customerIDClaim: string,
): string => {
  const id = claims?.[customerIDClaim];
  return id && (typeof id === 'string' || typeof id === 'number') ? String(id) : '';
};

export const readCustomerData = (
  answer: Partial<UserInfoAnswer> | null,
  customerIDClaim: string,
): CustomerData => {
  if (answer?.sub_is_subscriber_id === false) throw new Error(ErrorType.SSOCustomerNotSubscribed);
  const customerId = readCustomerId(answer, customerIDClaim);
  if (!answer || !customerId) {
    throw new Error(ErrorType.SSOUserInfoNoCustomerId, "Response doesn't contain customer id");
  }
  const {username, email, accountGroups, registrationStatus} = answer;
  return {
    customerId,
    userDetails: {...(username && {name: username}), ...(email && {email})},
    registrationCompleted: registrationStatus !== UserRegistrationStatus.Incomplete,
    accountGroups: toList(accountGroups).map(toText).filter(Boolean).join(',') || undefined,
  };
};
