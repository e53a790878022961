import { configDefaults, defineConfig, type TestProjectInlineConfiguration } from 'vitest/config';

const exclude = [...configDefaults.exclude, '.build'];
const { TEST_DATABASE_SERVER = '' } = process.env;

/** The tests and their servers begin at this time. */
if (process.env.TEST_TIME) {
  process.env.TESTS_BEGAN ??= String(Date.now());
  process.env.NODE_OPTIONS = `--import ${new URL('backend/testing/moved-clock.js', import.meta.url).href}`;
}

function project(name: string, test: TestProjectInlineConfiguration['test']): TestProjectInlineConfiguration {
  return { extends: true, test: { name, exclude, ...test } };
}

const settings = ['page/settings-for-tests.ts'];
/** For tests that visit the built game, and copy a city instead of founding one. */
const globalSetup = ['tools/build.js', 'backend/testing/founded-city.ts'];
/** What the page knows lives in its modules, so each file of tests gets its own. */
const unit = project('unit', {
  include: ['**/*.test.ts'],
  exclude: [...exclude, 'backend', 'tests'],
  setupFiles: settings,
});
/**
 * What the server knows lives in its database, so its tests load it once and follow each other in the same process. What
 * one of them puts in place of something is taken away before the next.
 */
const server = {
  include: ['backend/**/*.test.ts'],
  setupFiles: settings,
  globalSetup,
  isolate: false,
  restoreMocks: true,
  unstubGlobals: true,
  unstubEnvs: true,
};
/** These ask the page and the city, and need no browser. */
const PAGE_AND_CITY = 'tests/page-and-city/**/*.test.ts';
const backend = project('backend', { ...server, include: [...server.include, PAGE_AND_CITY] });
/** Browsers want room: they follow when the unit tests are done, and leave some of the machine free. */
const browser = { globalSetup, isolate: false, maxWorkers: '75%', sequence: { groupOrder: 1 } };
/** How fast time goes by for them, where tests live at another one. */
const pace = { TEST_PACE: '1' };
const journeys = project('journeys', {
  include: ['tests/**/*.test.ts'],
  exclude: [...exclude, PAGE_AND_CITY],
  env: pace,
  ...browser,
});

/** Once more in cities that live on a PostgreSQL server: the journeys in which players change something there. */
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
    // A busy machine may take seconds for what a quiet one shows at once.
    expect: { poll: { timeout: 60_000 } },
    projects: [unit, backend, journeys, ...(TEST_DATABASE_SERVER ? onServer : [])],
  },
});
