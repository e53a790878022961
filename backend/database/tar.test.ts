import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import { expect, test, vi } from 'vitest';
import { packTar } from './tar.ts';

test("files unpacked as root belong to the server's user", async () => {
  vi.spyOn(process, 'getuid').mockReturnValue(1_234_567_890);
  vi.spyOn(process, 'getgid').mockReturnValue(5678);
  const folder = fs.mkdtempSync(`${os.tmpdir()}/packed-`);
  fs.writeFileSync(`${folder}/file`, 'a city');
  const parts: Buffer[] = [];
  for await (const part of packTar(folder)) parts.push(part);
  fs.rmSync(folder, { recursive: true });
  const list = execFileSync('tar', ['tv', '--numeric-owner'], {
    input: Buffer.concat(parts),
    encoding: 'utf8',
  });
  expect(list).toMatch(/^-rwx------ 1234567890\/5678 +6 .* file\n$/);
});
