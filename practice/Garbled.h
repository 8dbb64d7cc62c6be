#pragma once
// What a damaged server might answer. Members are missing or there twice, of another type, -1, the largest number or a
// text without an end.

class JsonNode;
class Random;

JsonNode Garbled(const JsonNode& reply, Random& chance);  // a changed copy; its "code" stays, so that the game reads it
