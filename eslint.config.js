import antfu from '@antfu/eslint-config'

/** The folders from which each folder must not import. */
const layers = {
  runtime: ['app', 'phone', 'core', 'trade', 'ui', 'features'],
  phone: ['app', 'runtime', 'core', 'trade', 'ui', 'features'],
  core: ['app', 'trade', 'ui', 'features'],
  trade: ['app', 'ui', 'features'],
  ui: ['app', 'features'],
}

/** The day and the login change while a page stays open. */
const passing = [
  '[callee.name=/^(todayText|beijingDate)$/]',
  '[callee.name="dayjs"][arguments.length=0]',
  '[callee.object.name="Date"][callee.property.name="now"]',
  '[callee.property.name="getLoginStatus"]',
]

/** What sellers come for. An area shows the others its `shared/`; the rest is its own. */
const areas = ['orders', 'goods', 'showcases', 'clips', 'tools', 'promotion', 'money', 'people', 'community', 'mine']

export default antfu(
  {
    type: 'app',
    vue: true,
    typescript: true,
    markdown: false,
    yaml: false,
    toml: false,
    ignores: ['dist', 'android', 'ios', 'shots', 'public'],
  },
  {
    rules: {
      'antfu/top-level-function': 'off',
      'antfu/if-newline': 'off',
      'antfu/consistent-list-newline': 'off',
      'style/max-statements-per-line': 'off',
      'style/quote-props': ['error', 'as-needed'],
      'test/consistent-test-it': ['error', { fn: 'test', withinDescribe: 'test' }],
      'ts/explicit-function-return-type': 'off',
      'ts/no-explicit-any': 'error',
      'vue/component-name-in-template-casing': ['error', 'PascalCase'],
      'vue/enforce-style-attribute': ['error', { allow: ['scoped', 'module'] }],
      'vue/multi-word-component-names': 'off',
      'vue/no-undef-components': 'error',
      'vue/singleline-html-element-content-newline': 'off',
      'vue/one-component-per-file': 'off',
      'node/prefer-global/process': 'off',
      'no-console': ['error', { allow: ['warn', 'error', 'debug'] }],
    },
  },
  // What old web views lack comes before all that may use it.
  { files: ['src/app/main.ts'], rules: { 'perfectionist/sort-imports': 'off' } },
  { files: ['scripts/**', 'sandbox/**', 'test/**'], rules: { 'no-console': 'off', 'antfu/no-top-level-await': 'off' } },
  // A step that nobody waits for fails the next test.
  { files: ['**/*.test.ts'], rules: { 'no-restricted-syntax': ['error', {
    selector: 'ExpressionStatement > CallExpression[callee.object.name="app"][callee.property.name=/^(tap|choosePicture|type|see|dontSee|at|answer|answerAsUsual)$/]',
    message: 'await this step',
  }] } },
  // The script of a component runs once.
  { files: ['**/*.vue'], rules: { 'no-restricted-syntax': ['error', 'TSEnumDeclaration[const=true]', {
    selector: `CallExpression:matches(${passing}):not(:function *)`,
    message: 'ask for it in a function or a computed, or take useToday() or useLoggedIn(): the page may stay open overnight',
  }] } },
  // Vue unwraps only the refs of the component itself. The names that are left out are mostly plain records.
  { files: ['**/*.vue'], rules: { 'vue/no-restricted-syntax': ['error', {
    selector: 'VElement MemberExpression[object.type="Identifier"][object.name!=/^(counts|item|state|outcome)$/][property.name=/^(isEmpty|failed|loading|answered|ended|goesOn|isWanted|failure|outdated|busy)$/]:not([parent.property.name="value"])',
    message: 'lists, answers and late dialogs hold refs, which are always true: add .value',
  }] } },
  ...Object.entries(layers).map(([folder, above]) => ({
    files: [`src/${folder}/**`],
    ignores: ['**/*.test.ts'],
    rules: {
      'no-restricted-imports': ['error', {
        patterns: [{
          regex: `^@/(${above.join('|')})/`,
          message: `${folder}/ must not import from ${above.join('/, ')}/`,
        }],
      }],
    },
  })),
  ...areas.map(area => ({
    files: [`src/features/${area}/**`],
    ignores: ['**/*.test.ts'],
    rules: {
      'no-restricted-imports': ['error', {
        patterns: [
          { regex: '^@/app/', message: 'features/ knows nothing of the start-up' },
          { regex: `^@/features/(?!${area}/)[^/]+/(?!shared/)`, message: 'of another area, only shared/ is open' },
        ],
      }],
    },
  })),
)
