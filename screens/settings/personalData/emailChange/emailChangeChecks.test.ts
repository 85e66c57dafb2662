import {expect, it} from 'vitest';
import {checkEmail, InvalidEmail} from './emailChangeChecks';

it.each(['anna@localhost', "o'neil+tv@mail.kavrin-tv.example"])('takes %s', email =>
  expect(() => checkEmail(email)).not.toThrow(),
);

it.each(['a@b..c', 'a@.b', 'a@b.', '@b.c', 'a@b_c.d', 'é@b.c', ' a@b.c', 'a@b.c\n'])('refuses %j', email =>
  expect(() => checkEmail(email)).toThrow(InvalidEmail),
);
