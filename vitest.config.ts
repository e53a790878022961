import fs from 'node:fs';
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
/** Browsers want room: they follow when the unit tests are done, on half of the machine. */
const browser = { maxWorkers: '50%', sequence: { groupOrder: 1 } };
const journeys = project('journeys', { include: ['tests/**/*.test.ts'], ...browser });

/** The same once more in cities that live on a PostgreSQL server, but for pages that are only drawn. */
const env = { DATABASE_SERVER: TEST_DATABASE_SERVER };
const withServer = fs
  .readdirSync('tests')
  .map((file) => `tests/${file}`)
  .filter((file) => file.endsWith('.test.ts') && !fs.readFileSync(file, 'utf8').includes('openStage'));
const onServer = [
  project('unit, on a server', { include: ['backend/**/*.test.ts'], env }),
  project('journeys, on a server', { include: withServer, env, ...browser }),
];

export default defineConfig({
  test: {
    testTimeout: 180_000,
    hookTimeout: 120_000,
    globalSetup: ['backend/founded-city.ts'],
    projects: [unit, journeys, ...(TEST_DATABASE_SERVER ? onServer : [])],
  },
});
