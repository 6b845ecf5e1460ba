/*
 * Reads a graph from protobuf bytes into plain objects. `readGraphDef` works its way down through
 * nodes, attribute values, tensors and shapes; each reader goes over the fields of its message,
 * takes those whose numbers it knows and passes over the rest. Repeated fields grow in the order
 * of the bytes, and lists that never occur in tensors, shapes and attribute lists stay undefined.
 * As in protobuf's JSON form, 64-bit attribute values are decimal text and raw bytes are Base64.
 */
import { fieldsOf, floatsOf, textOf, varintsOf, type Field } from './wire.ts';

// A published network's graph, in the form that its makers' JSON has.

const TYPES = [
  ...['DT_INVALID', 'DT_FLOAT', 'DT_DOUBLE', 'DT_INT32', 'DT_UINT8', 'DT_INT16', 'DT_INT8', 'DT_STRING'],
  ...['DT_COMPLEX64', 'DT_INT64', 'DT_BOOL'],
];

export interface Shape {
  /** Sizes as decimal text; "-1" is any size. */
  dim?: { size: string }[];
  /**
   * Either true or absent; a false in the bytes isn't kept.
   */
  unknownRank?: true;
}

/**
 * The numbers stand either in `tensorContent` or in one of the typed lists, which may be shorter
 * than the shape asks for; `Constants` fills them up.
 */
export interface GraphTensor {
  dtype?: string;
  tensorShape?: Shape;
  /** Base64 of the bytes. */
  tensorContent?: string;
  floatVal?: number[];
  intVal?: number[];
  stringVal?: string[];
  /**
   * Text, because a JavaScript number is exact only up to 2^53.
   */
  int64Val?: string[];
  boolVal?: boolean[];
}

interface Lists {
  s?: string[];
  i?: string[];
  f?: number[];
  b?: boolean[];
  type?: (string | undefined)[];
  shape?: Shape[];
}

/** Exactly one of these; none when the bytes carry a kind that no graph of ours has. */
export interface AttrValue {
  list?: Lists;
  /** Base64. */
  s?: string;
  i?: string;
  f?: number;
  b?: boolean;
  type?: string;
  shape?: Shape;
  tensor?: GraphTensor;
}

export interface GraphNode {
  name: string;
  op: string;
  input: string[];
  device?: string;
  attr: Record<string, AttrValue>;
}

export interface Graph {
  node: GraphNode[];
  versions: { producer?: number };
}

const base64 = ({ bytes }: Field): string => Buffer.from(bytes).toString('base64');
/**
 * Negative numbers travel as 64-bit two's complement: 2^64 − 1 becomes "-1".
 */
const long = (value: bigint): string => BigInt.asIntN(64, value).toString();
const longs = (field: Field): string[] => varintsOf(field).map(long);
/**
 * Keeps the low 32 bits with their sign, so 2^64 − 1 and 2^32 − 1 both become -1.
 */
const ints = (field: Field): number[] => varintsOf(field).map((value) => Number(BigInt.asIntN(32, value)));
const booleans = (field: Field): boolean[] => varintsOf(field).map((value) => value !== 0n);
/**
 * A number is a place in `TYPES`: 3 gives 'DT_INT32', while 11 lies past the end and gives
 * undefined.
 */
const typeNames = (field: Field): (string | undefined)[] =>
  varintsOf(field).map((value) => TYPES[Number(value)]);

/** Puts the values of one more field behind those that a repeated field has so far. */
const join = <T>(before: T[] | undefined, more: T[]): T[] => [...(before ?? []), ...more];

function readShape(message: Uint8Array): Shape {
  const shape: Shape = {};
  for (const field of fieldsOf(message)) {
    if (field.number === 2) {
      // When a single field is repeated, protobuf lets the last one count. A size of zero may be
      // left out of the bytes, hence the '0'.
      const size = [...fieldsOf(field.bytes)].findLast(({ number }) => number === 1);
      shape.dim = join(shape.dim, [{ size: size ? long(size.varint) : '0' }]);
    }
    if (field.number === 3 && field.varint !== 0n) shape.unknownRank = true;
  }
  return shape;
}

function readTensor(message: Uint8Array): GraphTensor {
  const tensor: GraphTensor = {};
  for (const field of fieldsOf(message)) {
    if (field.number === 1) tensor.dtype = typeNames(field)[0];
    if (field.number === 2) tensor.tensorShape = readShape(field.bytes);
    if (field.number === 4) tensor.tensorContent = base64(field);
    // A list may come packed in one field or spread over several, so each field adds to what is
    // there.
    if (field.number === 5) tensor.floatVal = join(tensor.floatVal, floatsOf(field));
    if (field.number === 7) tensor.intVal = join(tensor.intVal, ints(field));
    if (field.number === 8) tensor.stringVal = join(tensor.stringVal, [base64(field)]);
    if (field.number === 10) tensor.int64Val = join(tensor.int64Val, longs(field));
    if (field.number === 11) tensor.boolVal = join(tensor.boolVal, booleans(field));
  }
  return tensor;
}

function readLists(message: Uint8Array): Lists {
  const lists: Lists = {};
  for (const field of fieldsOf(message)) {
    if (field.number === 2) lists.s = join(lists.s, [base64(field)]);
    if (field.number === 3) lists.i = join(lists.i, longs(field));
    if (field.number === 4) lists.f = join(lists.f, floatsOf(field));
    if (field.number === 5) lists.b = join(lists.b, booleans(field));
    if (field.number === 6) lists.type = join(lists.type, typeNames(field));
    if (field.number === 7) lists.shape = join(lists.shape, [readShape(field.bytes)]);
  }
  return lists;
}

/**
 * The first field with a known number decides, and what follows it isn't read.
 */
function readValue(message: Uint8Array): AttrValue {
  for (const field of fieldsOf(message)) {
    if (field.number === 1) return { list: readLists(field.bytes) };
    if (field.number === 2) return { s: base64(field) };
    if (field.number === 3) return { i: long(field.varint) };
    if (field.number === 4) return { f: floatsOf(field)[0] };
    if (field.number === 5) return { b: field.varint !== 0n };
    if (field.number === 6) return { type: typeNames(field)[0] };
    if (field.number === 7) return { shape: readShape(field.bytes) };
    if (field.number === 8) return { tensor: readTensor(field.bytes) };
  }
  return {};
}

function readNode(message: Uint8Array): GraphNode {
  const attributes = new Map<string, AttrValue>();
  // Name and operator stay empty text when the bytes leave them out.
  const node: GraphNode = { name: '', op: '', input: [], attr: {} };
  for (const field of fieldsOf(message)) {
    if (field.number === 1) node.name = textOf(field);
    if (field.number === 2) node.op = textOf(field);
    // The order must stay, since operator rules pick inputs by position. References that start
    // with ^ are kept here and sorted out by `GraphNodes`.
    if (field.number === 3) node.input.push(textOf(field));
    if (field.number === 4) node.device = textOf(field);
    if (field.number === 5) {
      // Protobuf writes a map as repeated small messages with the key in field 1 and the value in
      // field 2. A missing key reads as empty text, a missing value as an empty object.
      const entry = new Map([...fieldsOf(field.bytes)].map((part) => [part.number, part]));
      const name = entry.get(1);
      const value = entry.get(2);
      attributes.set(name ? textOf(name) : '', value ? readValue(value.bytes) : {});
    }
  }
  // Of two entries with the same key the later one has won in the map. `fromEntries` defines own
  // properties, so even a key such as `__proto__` becomes a plain entry.
  node.attr = Object.fromEntries(attributes);
  return node;
}

export function readGraphDef(bytes: Uint8Array): Graph {
  const graph: Graph = { node: [], versions: {} };
  for (const field of fieldsOf(bytes)) {
    if (field.number === 1) graph.node.push(readNode(field.bytes));
    if (field.number === 4) {
      // Without this field `producer` stays undefined.
      const producer = [...fieldsOf(field.bytes)].findLast(({ number }) => number === 1);
      if (producer) graph.versions.producer = ints(producer)[0]!;
    }
  }
  return graph;
}
