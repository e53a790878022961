import { spawn } from 'node:child_process';
import path from 'node:path';
import { chromium } from './chromium.js';
import { installPackages } from './install.js';
import { getNeeds } from './needs.js';

/** Without browser and PostgreSQL server. */
const quick = process.argv.includes('quick');
/** More failures than this have a common cause, so running them again wouldn't help. */
const FEW = 20;
installPackages();
if (!quick) getNeeds();
process.env.CHROMIUM = chromium();
const { startPostgres } = await import('./postgres.js');

/**
 * Runs a command, and returns whether it succeeded. `onMessage` receives its messages.
 * @param {string} command
 * @param {string[]} args
 * @param {(message: any) => void} onMessage
 */
function run(command, args, onMessage = () => {}) {
  const child = spawn(command === 'node' ? process.execPath : `node_modules/.bin/${command}`, args, {
    stdio: ['inherit', 'inherit', 'inherit', 'ipc'],
  });
  child.on('message', onMessage);
  return new Promise((done) => child.once('exit', (code) => done(code === 0)));
}

/**
 * Starts a new PostgreSQL server and resets the time for each run.
 * @param {string[]} args
 */
async function runTests(...args) {
  process.env.TESTS_BEGAN = String(Date.now());
  const server = quick ? undefined : await startPostgres();
  process.env.TEST_DATABASE_SERVER = server?.url ?? '';
  /** @type {import('./report.js').Report} */
  let report = { files: [], isSound: false };
  const onReport = (/** @type {typeof report} */ message) => {
    report = message;
  };
  if (quick) args.push('--project=!journeys');
  const hasPassed = await run(
    'vitest',
    ['run', '--reporter=default', '--reporter=./tools/report.js', ...args],
    onReport,
  );
  await server?.stop();
  return { ...report, hasPassed };
}

for (const [command = '', ...args] of [
  ['tsc'],
  ['tsc', '-p', 'tsconfig.page.json'],
  ['biome', 'check', '--error-on-warnings'],
  ['node', 'tools/untranslated.js'],
])
  if (!(await run(command, args))) process.exit(1);

const first = await runTests();
const failed = first.files.filter((file) => file.failed);
let last = first;
// Tests may time out on a busy machine, so these files run again, one by one.
if (first.isSound && failed.length && failed.length <= FEW)
  last = await runTests('--no-file-parallelism', ...failed.map(({ name }) => path.resolve(name)));

const placeOf = (/** @type {import('./report.js').Result} */ file) => `${file.name} (${file.project})`;
const files = new Map([...first.files, ...last.files].map((file) => [placeOf(file), file]));
const problems = [...last.files, ...failed].filter((file) => file.failed);
for (const [place, problem] of new Map(problems.map((file) => [placeOf(file), file.problem]))) {
  const how = files.get(place)?.failed ? 'Failed' : 'Passed only when it ran again';
  console.log(`${how}: ${place}\n  ${problem}`);
}
let [passes, failures] = [0, 0];
for (const file of files.values()) {
  passes += file.passed;
  failures += file.failed;
}
console.log(`${passes} passed, ${failures || Number(!last.hasPassed)} failed`);
process.exit(last.hasPassed ? 0 : 1);
