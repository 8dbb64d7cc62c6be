// ZIP archives whose entries are stored as they are: PNG files don't get smaller, and reading needs no unpacking.
import {crc32} from './crc.mjs';

export const zip = files => {
  const bodies = [],
    directory = [];
  let at = 0;
  for (const [name, content] of Object.entries(files)) {
    const body = Buffer.from(content),
      title = Buffer.from(name),
      crc = crc32(body);
    // Made at 1980-01-01, so that the same content gives the same archive.
    const common = Buffer.alloc(26);
    common.writeUInt16LE(20, 0);
    common.writeUInt16LE(0x800, 2);
    common.writeUInt16LE(0x21, 8);
    common.writeUInt32LE(crc, 10);
    common.writeUInt32LE(body.length, 14);
    common.writeUInt32LE(body.length, 18);
    common.writeUInt16LE(title.length, 22);
    bodies.push(Buffer.from('PK\x03\x04', 'latin1'), common, title, body);
    const rest = Buffer.alloc(14);
    rest.writeUInt32LE(at, 10);
    directory.push(Buffer.from('PK\x01\x02\x14\x00', 'latin1'), common, rest, title);
    at += 30 + title.length + body.length;
  }
  const table = Buffer.concat(directory),
    end = Buffer.alloc(22),
    count = Object.keys(files).length;
  end.write('PK\x05\x06', 'latin1');
  end.writeUInt16LE(count, 8);
  end.writeUInt16LE(count, 10);
  end.writeUInt32LE(table.length, 12);
  end.writeUInt32LE(at, 16);
  return Buffer.concat([...bodies, table, end]);
};

// Reads what `zip` wrote: {name: bytes}.
export const unzip = bytes => {
  const files = {};
  for (let at = 0; at + 30 <= bytes.length && bytes.readUInt32LE(at) === 0x04034b50; ) {
    const size = bytes.readUInt32LE(at + 18),
      start = at + 30 + bytes.readUInt16LE(at + 26);
    files[bytes.toString('utf8', at + 30, start)] = bytes.subarray(start, (at = start + size));
  }
  return files;
};
