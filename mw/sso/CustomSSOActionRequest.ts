export enum CustomSSOActionType {
  SingleChoice = 0,
  MultiChoice = 1,
  InputValue = 2,
}

export interface CustomSSOActionChoice {
  /** What is sent back when the choice is taken. */
  alias: string;
  label: string;
}

export interface CustomSSOActionResponse {
  /** Aliases of the taken choices, or the typed text as the only element. */
  selectedChoices: string[];
}

/** An interactive login step: exactly one of the two callbacks is to be called, once. */
export interface CustomSSOActionRequest {
  id: string;
  type: CustomSSOActionType;
  /** Translation key. */
  message: string;
  choices: CustomSSOActionChoice[];
  onUserResponse: (response: CustomSSOActionResponse) => void;
  onUserCancel: () => void;
}
