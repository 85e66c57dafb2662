import {describe, expect, it} from 'vitest';
import {xmlUtils} from './xml';

const {appendChild, createAttr, createElement, createMultiElement, parseXmlString, serializeXmlDoc} =
  xmlUtils;

const getXmlDoc = (text: string) => {
  const doc = xmlUtils.getXmlDoc(text);
  if (!doc.documentElement) throw new TypeError('No root');
  return {doc, root: doc.documentElement};
};

describe('documents', () => {
  it('gives new elements the namespace of the root, written once', () => {
    const {doc, root} = getXmlDoc('<Request xmlns="urn:query"/>');
    const option = createElement(doc, 'Option', [
      createAttr(doc, {type: 'props', limit: undefined}),
      'Name, "A" & <B>',
    ]);
    appendChild(
      root,
      createElement(doc, 'Options', [option, null, [undefined, createElement(doc, 'Empty')]]),
    );
    expect(serializeXmlDoc(doc)).toBe(
      '<Request xmlns="urn:query"><Options><Option type="props">Name, "A" &amp; &lt;B&gt;</Option><Empty/></Options></Request>',
    );
  });

  it('makes one item for each entry, also of a list of records', () => {
    const {doc, root} = getXmlDoc('<Request/>');
    const build = (value: string) => createElement(doc, 'Consent', value);
    appendChild(root, createMultiElement(doc, 'Parameters', 'Parameter', 'name', {Language: 'en', Limit: 5}));
    appendChild(root, createMultiElement(doc, 'Arguments', 'Argument', 'name', [{a: ['x', 'y']}], build));
    expect(serializeXmlDoc(doc)).toBe(
      '<Request><Parameters><Parameter name="Language">en</Parameter><Parameter name="Limit">5</Parameter></Parameters>' +
        '<Arguments><Argument name="a"><Consent>x</Consent><Consent>y</Consent></Argument></Arguments></Request>',
    );
  });

  it.each(['', 'plain text', '<a><b></a>', '{"a": 1}', '<a/><b/>'])('refuses %j', text => {
    expect(() => parseXmlString(text)).toThrow();
  });
});

it('reads an answer as the records of its JSON form', async () => {
  const answer = `<?xml version="1.0"?>
    <Channels xmlns="urn:query" resultCount="1">
      <Channel id="007">
        <Name>24</Name><LogicalChannelNumber>12</LogicalChannelNumber><IsAdult>false</IsAdult>
        <Policies><Policy><IsAvailableByPolicy>true</IsAvailableByPolicy></Policy></Policies>
        <Pictures><Picture type="logo">http://a/1</Picture><Picture type="tile">http://a/2</Picture></Pictures>
      </Channel>
    </Channels>`;
  expect(await xmlUtils.xml2json(answer)).toEqual({
    Channels: {
      resultCount: 1,
      Channel: [
        {
          id: '007',
          Name: '24',
          LogicalChannelNumber: 12,
          IsAdult: false,
          Policies: {Policy: [{IsAvailableByPolicy: true}]},
          Pictures: {
            Picture: [
              {type: 'logo', Value: 'http://a/1'},
              {type: 'tile', Value: 'http://a/2'},
            ],
          },
        },
      ],
    },
  });
});
