/*
 * Sets the lint rules, above all the direction of imports between the folders listed in
 * rooms.json. The order of that list is the rule: for each room, patterns are built that refuse
 * imports from the rooms after it, and these become config entries for its files. Further entries
 * keep direct use of the clock, network and storage out of the code under src, except in the
 * platform and in tests.
 */
import js from '@eslint/js'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'
// From the ground up. A room imports from those before it, never from those after; its styles win over theirs.
import rooms from './src/rooms.json' with { type: 'json' }

const refuse = (regex, message) => ({ regex, message })

function forbiddenIn(room) {
  // With rooms a, b, c, room b gets the pattern ^@/(c)/. The last room has none after it, and the
  // false this leaves is filtered out below.
  const later = rooms.slice(rooms.indexOf(room) + 1)
  return [
    refuse('^\\.\\./', 'Import other folders as "@/…".'),
    later.length > 0 && refuse(`^@/(${later.join('|')})/`, `${room} can't import from a room that stands on it.`),
    room.startsWith('ui/') && refuse('^@/sync/', 'Only the core starts a synchronisation: raise an event.'),
    room !== 'platform' && refuse('^(@capacitor|@sqlite\\.org|vue-router)', 'Go through the platform.'),
  ].filter(Boolean)
}

const tests = ['**/*.test.ts', '**/testing/**']

/**
 * Each room gets two entries. For files that match both, the later options replace the earlier
 * ones instead of adding to them, so the second repeats all patterns before it refuses testing
 * folders. Tests match only the first.
 */
const importDirection = rooms.flatMap((room) => {
  const restrict = (patterns) => ({ 'no-restricted-imports': ['error', { patterns }] })
  const files = [`src/${room}/**`]
  return [
    { files, rules: restrict(forbiddenIn(room)) },
    { files, ignores: tests, rules: restrict([...forbiddenIn(room), refuse('/testing/', 'For tests only.')]) },
  ]
})

// What stands on all rooms, or is no part of the app.
const outsideRooms = ['src/*', 'src/app/*', 'src/assets/**', 'src/testing/**']
/**
 * Reported through the Program selector, which matches any parsed file, so a file in an unlisted
 * folder fails whatever it contains.
 */
const unnamedFolder = 'Name the folder in src/rooms.json: the import rules hold only there.'

const liveClock = 'Take the time from platform/time/clock.'

export default ts.config(
  { ignores: ['dist', 'android', 'ios', 'public', 'test-results', '.data', '**/*.local.*'] },
  js.configs.recommended,
  ts.configs.recommended,
  vue.configs['flat/essential'],
  {
    files: ['**/*.ts', '**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser, projectService: true, extraFileExtensions: ['.vue'] } },
    rules: {
      'no-undef': 'off',
      eqeqeq: 'error',
      '@typescript-eslint/await-thenable': 'error',
      '@typescript-eslint/no-floating-promises': 'error',
      '@typescript-eslint/no-misused-promises': ['error', { checksVoidReturn: false }],
      '@typescript-eslint/no-unnecessary-condition': ['error', { allowConstantLoopConditions: true }],
      'vue/multi-word-component-names': 'off',
      'vue/no-v-html': 'error',
    },
  },
  ...importDirection,
  {
    files: ['src/**'],
    ignores: ['src/platform/**', ...tests],
    rules: {
      'no-console': 'error',
      'no-restricted-globals': ['error', 'fetch', 'localStorage', 'alert', 'confirm'],
      'no-restricted-properties': ['error', { object: 'Date', property: 'now', message: liveClock }],
      'no-restricted-syntax': [
        'error',
        { selector: 'NewExpression[callee.name="Date"][arguments.length=0]', message: liveClock },
      ],
    },
  },
  {
    files: ['src/**'],
    ignores: [...outsideRooms, ...rooms.map((room) => `src/${room}/**`)],
    rules: { 'no-restricted-syntax': ['error', { selector: 'Program', message: unnamedFolder }] },
  },
)
