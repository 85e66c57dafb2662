/*
 * Holds the profile record in React state and offers the ways to change it. Updates merge into the
 * latest state, and PIN changes go through withPin and withProtection so that pinState follows the
 * PIN.
 */
import {useState} from 'react';
import type {ParentalControlForm} from '../profileEdit/parentalControl/ParentalControlValues';
import {startConfiguration, withPin, withProtection, type ProfileConfiguration} from './ProfileConfiguration';

/** The one record that all steps of a new profile work on. */
export function useProfileDraft() {
  // The function is passed, not called, so the defaults are read on the first render alone and
  // later renders keep the user's input.
  const [record, setRecord] = useState(startConfiguration);
  const change = (changes: Partial<ProfileConfiguration>) => setRecord(old => ({...old, ...changes}));
  const parentalControl: ParentalControlForm = {
    values: record,
    onSwitchChanged: (name, value) => change({[name]: value}),
    onBirthDateChanged: yearOfBirth => change({yearOfBirth}),
    onPCRatingChanged: (authority, rating) => change({pcRatings: {...record.pcRatings, [authority]: rating}}),
  };
  return {
    record,
    change,
    parentalControl,
    setPin: (pin: string) => setRecord(old => withPin(old, pin)),
    protect: (isProtected: boolean) => setRecord(old => withProtection(old, isProtected)),
  };
}

export type ProfileDraft = ReturnType<typeof useProfileDraft>;
