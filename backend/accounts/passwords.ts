import { randomBytes, type ScryptOptions, scrypt, timingSafeEqual } from 'node:crypto';

const cost: ScryptOptions = { N: 2 ** 15, r: 8, p: 3, maxmem: 2 ** 26 };

function derive(password: string, salt: Buffer) {
  return new Promise<Buffer>((done, failed) => {
    scrypt(password, salt, 32, cost, (error, key) => (error ? failed(error) : done(key)));
  });
}

/** What is kept of a password. */
export async function sealed(password: string) {
  const salt = randomBytes(16);
  return `${salt.toString('hex')}:${(await derive(password, salt)).toString('hex')}`;
}

export async function opens(password: string, seal: string) {
  const [salt = '', key = ''] = seal.split(':').map((part) => Buffer.from(part, 'hex'));
  return timingSafeEqual(await derive(password, Buffer.from(salt)), Buffer.from(key));
}
