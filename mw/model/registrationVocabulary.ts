export enum RegistrationStepAction {
  CreateAccount = 'create-account',
  ExternalCreateAccount = 'external-create-account',
  UpdateAccount = 'update-account',
  SelectPackage = 'select-package',
}

export enum RegistrationFieldType {
  String = 'string',
  Integer = 'integer',
  Number = 'number',
  Password = 'password',
}

/** Where a field's value stands in the account data: at the top, or in a record named after the group. */
export enum RegistrationFieldGroup {
  Main = 'main',
  Address = 'address',
  Attributes = 'attributes',
}

export enum RegistrationFieldValidationAlgorithm {
  Lunh = 'lunh',
  Cpf = 'cpf',
  Nip = 'nip',
  Pesel = 'pesel',
}

export enum RegistrationFieldCode {
  Username = 'username',
  Email = 'email',
  Password = 'password',
  ConfirmPassword = 'confirmPassword',
  FirstName = 'firstName',
  Surname = 'surname',
  Pin = 'pin',
}
