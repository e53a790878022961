import { configDefaults, defineConfig, type TestProjectInlineConfiguration } from 'vitest/config';

const exclude = [...configDefaults.exclude, '.build'];
const { TEST_DATABASE_SERVER = '' } = process.env;

/** Moves the clock of the tests and their servers to `TEST_TIME`. */
if (process.env.TEST_TIME) {
  process.env.TESTS_BEGAN ??= String(Date.now());
  process.env.NODE_OPTIONS = `--import ${new URL('backend/testing/moved-clock.js', import.meta.url).href}`;
}

function project(name: string, test: TestProjectInlineConfiguration['test']): TestProjectInlineConfiguration {
  return { extends: true, test: { name, exclude, ...test } };
}

const settings = ['page/settings-for-tests.ts'];
/** Builds the game, and founds a city that tests can copy. */
const globalSetup = ['tools/build.js', 'backend/testing/founded-city.ts'];
/** The page's state lives in its modules, so each test file runs isolated. */
const unit = project('unit', {
  include: ['**/*.test.ts'],
  exclude: [...exclude, 'backend', 'tests'],
  setupFiles: settings,
});
/** The server's state lives in its database, so test files share a process. Mocks and stubs are reset between tests. */
const server = {
  include: ['backend/**/*.test.ts'],
  setupFiles: settings,
  globalSetup,
  isolate: false,
  restoreMocks: true,
  unstubGlobals: true,
  unstubEnvs: true,
};
/** Tests that compare the page with the server, without a browser. */
const PAGE_AND_CITY = 'tests/page-and-city/**/*.test.ts';
const backend = project('backend', { ...server, include: [...server.include, PAGE_AND_CITY] });
/** Runs after the other tests, and leaves a part of the machine's cores to the browsers. */
const browser = { globalSetup, isolate: false, maxWorkers: '75%', sequence: { groupOrder: 1 } };
/** The clock's speed in these tests if `TEST_TIME` is set. In other tests, it runs at a tenth. */
const pace = { TEST_PACE: '1' };
const journeys = project('journeys', {
  include: ['tests/**/*.test.ts'],
  exclude: [...exclude, PAGE_AND_CITY],
  env: pace,
  ...browser,
});

/** Repeats tests on a PostgreSQL server: all backend tests, and journeys in which players change data. */
const env = { DATABASE_SERVER: TEST_DATABASE_SERVER, ...pace };
const withServer = [
  'confirmed-account',
  'herd-chat',
  'home-screen',
  'kill',
  'levels',
  'plot-card',
  'sign-in',
].map((journey) => `tests/${journey}.test.ts`);
const onServer = [
  project('backend, on a server', { ...server, env }),
  project('journeys, on a server', { include: withServer, env, ...browser }),
];

export default defineConfig({
  test: {
    testTimeout: 180_000,
    hookTimeout: 120_000,
    // On a busy machine, a page may take seconds to show a change.
    expect: { poll: { timeout: 60_000 } },
    projects: [unit, backend, journeys, ...(TEST_DATABASE_SERVER ? onServer : [])],
  },
});
