/**
 * Reports calls on `Log` or `console` that would print a value with a secret's name. `printed`
 * takes each argument apart into the values that reach the output, and `namesSecret` judges each
 * of these by the last word of its name.
 */
const secretWords = new Set(['password', 'passwd', 'pin', 'token', 'secret', 'passcode', 'jwt']);
/**
 * Splits at underscores and before a capital after a small letter or digit: `userPin` and
 * `USER_PIN` give `pin`, while `pinLength` gives `length` and passes.
 */
const lastWord = name =>
  name
    .split(/_|(?<=[a-z0-9])(?=[A-Z])/)
    .at(-1)
    .toLowerCase();

const namesSecret = node => {
  if (node?.type === 'Identifier') return secretWords.has(lastWord(node.name)) && node.name;
  if (node?.type === 'MemberExpression' && !node.computed) return namesSecret(node.property);
  return false;
};

// Only what is itself written to the log: a length, a test or a call's own result is another value.
function* printed(node) {
  switch (node?.type) {
    case 'TemplateLiteral':
      for (const part of node.expressions) yield* printed(part);
      break;
    case 'BinaryExpression':
      // A sum carries its operands into the text; a comparison yields just true or false.
      if (node.operator === '+') {
        yield* printed(node.left);
        yield* printed(node.right);
      }
      break;
    case 'ObjectExpression':
      // A spread inside an object has no `value`, so its `argument` is followed instead.
      for (const property of node.properties) yield* printed(property.value ?? property.argument);
      break;
    case 'ArrayExpression':
      for (const element of node.elements) yield* printed(element);
      break;
    case 'ConditionalExpression':
      yield* printed(node.consequent);
      yield* printed(node.alternate);
      break;
    case 'LogicalExpression':
      yield* printed(node.left);
      yield* printed(node.right);
      break;
    case 'SpreadElement':
      yield* printed(node.argument);
      break;
    default:
      // A hole in an array literal is null and yields nothing.
      if (node) yield node;
  }
}

const isLogCall = callee =>
  callee.type === 'MemberExpression' &&
  callee.object.type === 'Identifier' &&
  (callee.object.name === 'Log' || callee.object.name === 'console');

/** Secrets stay out of the log. */
export default {
  create: context => ({
    CallExpression(call) {
      if (!isLogCall(call.callee)) return;
      for (const argument of call.arguments) {
        for (const node of printed(argument)) {
          const name = namesSecret(node);
          if (name) context.report({node, message: `"${name}" looks like a secret: keep it out of the log.`});
        }
      }
    },
  }),
};
