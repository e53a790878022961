/**
 * Reports the results of each test file to `test.js`.
 * @typedef {{ name: string, project: string, passed: number, failed: number, problem: string }} Result
 * @typedef {{ files: Result[], isSound: boolean }} Report `isSound` is false if an error belongs to no file.
 * @typedef {import('vitest/node').TestModule} File
 * @typedef {import('vitest').SerializedError} Uncaught
 */

/** @param {File} file @param {Uncaught[]} uncaught @returns {Result} */
function resultOf(file, uncaught) {
  const tests = [...file.children.allTests()];
  const failed = tests.filter((test) => !test.ok());
  const [first] = failed;
  const [error] = [...(first?.result().errors ?? []), ...file.errors(), ...uncaught];
  return {
    name: file.relativeModuleId,
    project: file.project.name,
    passed: tests.filter((test) => test.result().state === 'passed').length,
    // A file that can't be imported has no tests.
    failed: failed.length || Number(!file.ok() || uncaught.length > 0),
    problem: [first?.fullName, error?.message.split('\n')[0]].filter(Boolean).join(': '),
  };
}

export default class {
  /** @param {readonly File[]} files @param {readonly Uncaught[]} uncaught */
  async onTestRunEnd(files, uncaught) {
    const results = files.map((file) =>
      resultOf(
        file,
        uncaught.filter((error) => error.VITEST_TEST_PATH === file.moduleId),
      ),
    );
    const isSound = uncaught.every((error) => error.VITEST_TEST_PATH);
    await new Promise((done) => process.send?.({ files: results, isSound }, done));
  }
}
