// A reporter for `npm test`: how many tests passed and failed, and which needed a second try.
import {writeFileSync} from 'node:fs';

const describeFirstTry = test => {
  const {message = '', stacks = []} = test.result().errors?.[0] ?? {};
  const line = stacks.find(({file}) => file === test.module.moduleId)?.line ?? '?';
  return `  line ${line}: ${message.split('\n', 3).join(' ').slice(0, 300)}`;
};

export default class CountTests {
  onTestRunEnd(modules, errors) {
    // A browser that has gone away in the middle leaves nothing to count.
    if (errors.some(({cause}) => cause?.message?.includes('Browser connection was closed'))) return;
    const tests = modules.flatMap(module => [...module.children.allTests()]);
    const count = state => tests.filter(test => test.result().state === state).length;
    const triedAgain = tests
      .filter(test => test.diagnostic()?.flaky)
      .map(test => `${test.module.relativeModuleId} > ${test.fullName}\n${describeFirstTry(test)}`);
    const leftOut = tests
      .filter(test => test.result().state === 'skipped')
      .map(test => `${test.module.relativeModuleId} > ${test.fullName}`);
    const counts = {passed: count('passed'), failed: count('failed'), triedAgain, leftOut};
    writeFileSync(process.env.TEST_COUNTS, JSON.stringify(counts));
  }
}
