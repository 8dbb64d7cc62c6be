// How the data files are enciphered: AES-256-CBC, key and IV from one PBKDF2 stream over two settings of the build.
import {createCipheriv, createDecipheriv, pbkdf2Sync} from 'node:crypto';

const HEX32 = /^[0-9a-f]{32}$/;

export function cipher(password, salt) {
  if (!HEX32.test(password) || !HEX32.test(salt))
    throw new Error('password and salt are 32 lower-case hexadecimal digits each');
  const stream = pbkdf2Sync(Buffer.from(password, 'utf8'), Buffer.from(salt, 'ascii'), 1000, 48, 'sha1');
  const [key, iv] = [stream.subarray(0, 32), stream.subarray(32)];
  const run = (make, data) => {
    const c = make('aes-256-cbc', key, iv);
    return Buffer.concat([c.update(data), c.final()]);
  };
  return {
    encipher: text => run(createCipheriv, Buffer.from(text, 'utf8')),
    decipher: bytes => run(createDecipheriv, bytes).toString('utf8'),
  };
}
