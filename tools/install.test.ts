import { spawnSync } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { expect, test } from 'vitest';

test('a start without its packages says why they could not be installed', () => {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'install-'));
  // An error that npm finds without network access.
  fs.writeFileSync(`${folder}/package.json`, 'half of a fi');
  fs.writeFileSync(`${folder}/package-lock.json`, '{ "lockfileVersion": 3, "packages": {} }');
  const program = `import { installPackages } from '${new URL('install.js', import.meta.url)}'; installPackages();`;
  const { status, stderr } = spawnSync(process.execPath, ['--input-type=module', '-e', program], {
    cwd: folder,
    encoding: 'utf8',
  });
  fs.rmSync(folder, { recursive: true });
  expect(status).toBe(1);
  expect(stderr).toContain('EJSONPARSE');
});
