import { configDefaults, defineConfig, type TestProjectInlineConfiguration } from 'vitest/config';

const exclude = [...configDefaults.exclude, '.build'];
const { TEST_DATABASE_SERVER = '' } = process.env;

function project(name: string, test: TestProjectInlineConfiguration['test']): TestProjectInlineConfiguration {
  return { extends: true, test: { name, exclude, ...test } };
}

const unit = project('unit', {
  include: ['**/*.test.ts'],
  exclude: [...exclude, 'tests'],
  setupFiles: ['page/settings-for-tests.ts'],
});
const journeys = project('journeys', { include: ['tests/**/*.test.ts'] });

/** The same once more, in cities that live on a PostgreSQL server. */
const onServer = [
  project('unit, on a server', {
    include: ['backend/**/*.test.ts'],
    env: { DATABASE_SERVER: TEST_DATABASE_SERVER },
  }),
  project('journeys, on a server', {
    include: ['tests/**/*.test.ts'],
    env: { DATABASE_SERVER: TEST_DATABASE_SERVER },
  }),
];

export default defineConfig({
  test: {
    testTimeout: 30_000,
    hookTimeout: 60_000,
    globalSetup: ['backend/founded-city.ts'],
    projects: [unit, journeys, ...(TEST_DATABASE_SERVER ? onServer : [])],
  },
});
